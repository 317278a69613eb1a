#pragma once
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

enum class E_DestroyAtkType : std::int32_t { CloseAtk, RemoteAtk, PlayerAtk };
DESCRIBED_ENUM(E_DestroyAtkType, CloseAtk, RemoteAtk, PlayerAtk)

// A box that breaks from one kind of strike, or from any of the hero's.
class CanDestoryBox final : public engine::Component {
public:
    engine::Ref<engine::Entity> destroyToCreate;  // template of what is left of the box
    engine::Vec3 offset{0};
    E_DestroyAtkType atkType = E_DestroyAtkType::CloseAtk;
    DESCRIBED(CanDestoryBox, destroyToCreate, offset, atkType)

private:
    void OnContactStay(const engine::Contact& contact) override;
    bool BreaksFrom(const std::string& tag) const;
};

}  // namespace game::tabbyfray
