#pragma once
#include "engine/scene/Component.h"

namespace engine {
class CanvasGroup;
}

namespace game::merrowin {

// Is seen until the player has finished a first song, and no longer than so many seconds.
class FirstPlayHint final : public engine::Component {
public:
    engine::Ref<engine::CanvasGroup> group;
    float seconds = 0;  // 0: until a song has been finished
    DESCRIBED(FirstPlayHint, group, seconds)

private:
    void OnCreated() override;
};

}  // namespace game::merrowin
