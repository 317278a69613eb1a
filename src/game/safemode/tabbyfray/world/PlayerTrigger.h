#pragma once
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

// The entry of an arena: wakes the boss, moves the view ahead of the hero, and changes the music.
class PlayerTrigger final : public engine::Component {
public:
    bool needTip = true, needMusic = true;
    engine::Ref<engine::Entity> virtualCamera;
    void PlayDJMusic();
    DESCRIBED(PlayerTrigger, needTip, needMusic, virtualCamera)

private:
    void OnContactEnter(const engine::Contact& contact) override;
    void PanAhead();
    bool isPlay = false, isSpeak = false;
};

}  // namespace game::tabbyfray
