#pragma once
#include "engine/draw/material/Material.h"
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

class Character;

// A bar under its object that shows its hit points.
class HpLine final : public engine::Component {
public:
    engine::Vec2 offset{0};
    engine::Vec3 hpSize{5, 0.5f, 1};
    void SetHealth(float cur, float max);
    void GetDmg(engine::Ref<engine::Entity> attacker);
    DESCRIBED(HpLine, offset, hpSize)

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    engine::Ref<Character> _character;
    engine::Ref<engine::Material> _instanceMaterial;
    float _oldValue = 1;
};

}  // namespace game::tabbyfray
