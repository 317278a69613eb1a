#pragma once
#include "engine/scene/Entity.h"

namespace game {

// The background of the transition cover, with a sign that shows while configuration sheets are being loaded.
class ChangeMainBG : public engine::Component {
public:
    engine::Ref<engine::Entity> bg, lazyBgLoading;
    bool inited = false;

    void Init();  // the background fills the screen
    DESCRIBED(ChangeMainBG, bg, lazyBgLoading)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
};

}  // namespace game
