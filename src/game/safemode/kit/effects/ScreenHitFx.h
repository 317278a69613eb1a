#pragma once
#include "engine/scene/Component.h"

namespace game {
class TransformOverDuration;
}

namespace game::safemode {

// Flashes the screen for hits: the first half of a pulse is the perfect one, the second half the normal one.
class ScreenHitFx final : public engine::Component {
public:
    engine::Ref<TransformOverDuration> hitEffectPrefabScript;
    void HitPerfectMouseDown() const { Pulse(0, 0.1f, kPress); }
    void HitPerfectMouseUp() const { Pulse(0.1f, 0.5f, kRelease); }
    void HitNormalMouseDown() const { Pulse(0.5f, 0.6f, kPress); }
    void HitNormalMouseUp() const { Pulse(0.6f, 1, kRelease); }
    DESCRIBED(ScreenHitFx, hitEffectPrefabScript, HitPerfectMouseDown, HitPerfectMouseUp, HitNormalMouseDown,
              HitNormalMouseUp)

private:
    static constexpr float kPress = 0.05f, kRelease = 0.3f;  // seconds
    void Pulse(float from, float to, float seconds) const;
};

}  // namespace game::safemode
