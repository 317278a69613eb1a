/*
 * Copies the splash template to the place of a tap, tints it and plays the one particle system
 * that matches the precision. The tint is whatever juice holds at the time of the call;
 * FruitNote::OnHit sets it before raising its event.
 */
#include "game/safemode/tamborel/effects/FruitTapEffectController.h"

#include "engine/motion/Sequence.h"
#include "engine/particles/Particles.h"
#include "engine/scene/World.h"
#include "game/safemode/tamborel/effects/FruitTapEffect.h"

namespace game::tamborel {

void FruitTapEffectController::SpawnEffect(const NotePrecisionResult& result, engine::Vec3 position) {
    if (!_fruitTapEffectPrefab) return;
    constexpr double kSeconds = 1;
    engine::Entity& object = engine::Copy(_fruitTapEffectPrefab->Owner(), _effectParent.Get());
    object.SetPosition(position);
    const auto* effect = object.Get<FruitTapEffect>();
    for (const engine::Ref<engine::Particles>& part : effect->_juicy) part->start.color = engine::Shade(juice);
    // Any other precision leaves this null: the copy is still made and destroyed, but nothing is
    // played on it here.
    const engine::Ref<engine::Particles> shown = result.PrecisionType == NotePrecisionType::Perfect ? effect->_perfect
                                                 : result.PrecisionType == NotePrecisionType::Great ? effect->_great
                                                 : result.PrecisionType == NotePrecisionType::Hit   ? effect->_hit
                                                                                                    : nullptr;
    if (shown) shown->Play();
    // The capture refers to the entity itself, not to the local name, so it outlives this call.
    engine::After(kSeconds, {object, [&object] { engine::Destroy(object); }});
}

}  // namespace game::tamborel
