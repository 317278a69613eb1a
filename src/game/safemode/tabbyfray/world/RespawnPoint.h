#pragma once
#include "engine/draw/Sprite.h"
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

// Where the hero of the yard comes back to, once he has touched it.
class RespawnPoint final : public engine::Component {
public:
    bool isActivated = false;
    engine::Ref<engine::Sprite> activatedSprite;
    engine::Color activatedColor{0, 1, 0, 1};
    void Activate();
    DESCRIBED(RespawnPoint, isActivated, activatedSprite, activatedColor)

private:
    void OnContactEnter(const engine::Contact& contact) override;
};

}  // namespace game::tabbyfray
