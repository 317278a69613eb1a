#pragma once
#include "engine/scene/Component.h"

namespace game::quillarc {

// Objects by name, which several components share.
class GlobalData final : public engine::Component {
public:
    std::map<std::string, engine::Ref<engine::Entity>> objects;
    DESCRIBED(GlobalData)
};

}  // namespace game::quillarc
