#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Particles;
}

namespace game::tamborel {

// The splash of a tap, in three sizes.
class FruitTapEffect final : public engine::Component {
public:
    engine::Ref<engine::Particles> _perfect, _great, _hit;
    std::vector<engine::Ref<engine::Particles>> _juicy;  // these particles take the colour of the fruit
    DESCRIBED(FruitTapEffect, _perfect, _great, _hit, _juicy)
};

}  // namespace game::tamborel
