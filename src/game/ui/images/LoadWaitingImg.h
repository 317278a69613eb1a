#pragma once
#include "engine/scene/Component.h"

namespace engine {
class CanvasGroup;
}  // namespace engine

namespace game {

class LoadABImage2;

// Shows a waiting layer in place of the content until a group of bundle pictures has arrived, or time is up.
class LoadWaitingImg : public engine::Component {
public:
    engine::Ref<engine::CanvasGroup> WaitingLayout, ObjLayout;
    std::vector<engine::Ref<LoadABImage2>> ListLoadAbImg;
    float TimeOut = 3;
    DESCRIBED(LoadWaitingImg, WaitingLayout, ObjLayout, ListLoadAbImg, TimeOut)

private:
    void OnEnabled() override;
    void OnFrame() override;
    void ShowContent(bool done) const;
    float CurrentTimeout = 0;
};

}  // namespace game
