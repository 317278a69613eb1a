#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"
#include "game/safemode/tamborel/play/NotePrecisionLogic.h"

namespace game::tamborel {

class FruitTapEffect;

// Shows how well a tap was, where the fruit has been.
class FruitTapEffectController final : public engine::Component {
public:
    engine::Ref<FruitTapEffect> _fruitTapEffectPrefab;
    engine::Ref<engine::Entity> _effectParent;
    engine::Color juice;  // of the fruit that was tapped last
    void SpawnEffect(const NotePrecisionResult& result, engine::Vec3 position);
    DESCRIBED(FruitTapEffectController, _fruitTapEffectPrefab, _effectParent)
};

}  // namespace game::tamborel
