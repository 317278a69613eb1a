#pragma once
#include "engine/draw/Sprite.h"
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

class Character;

// Something that the hero picks up by touching it.
class ItemBase : public engine::Component {
public:
    std::string itemName = "道具";
    engine::Ref<engine::Sprite> itemIcon;
    std::string pickupSound;  // name of the sound
    engine::Ref<engine::Entity> pickupEffect;
    float duration = 5;
    bool isConsumable = true;

    virtual void ApplyEffect() = 0;
    virtual void RemoveEffect() {}
    void PlayPickupEffects() const;

protected:
    void OnContactEnter(const engine::Contact& contact) override;
    DESCRIBED(ItemBase, itemName, itemIcon, pickupSound, pickupEffect, duration, isConsumable)
    engine::Ref<Character> player;  // who picked it up
};

}  // namespace game::tabbyfray
