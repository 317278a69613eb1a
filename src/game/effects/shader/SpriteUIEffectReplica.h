#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "game/effects/shader/SpriteUIEffect.h"
#include "game/effects/shader/SpriteUIEffectPreset.h"

namespace game {

// Shows the sprite beside it with the look of an effect elsewhere, or with a fixed one.
class SpriteUIEffectReplica : public SpriteEffectMaterial {
public:
    void SetTarget(engine::Ref<SpriteUIEffect> effect);         // drops the preset
    void SetPreset(std::optional<SpriteUIEffectPreset> fixed);  // a preset drops the target
    void SetUseTargetTransform(bool use);
    bool IsTargetInScene() const;

    DESCRIBED(SpriteUIEffectReplica, target, preset, useTargetTransform)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void RefreshTarget(engine::Ref<SpriteUIEffect> effect);
    void WriteValues(engine::Material& material, const engine::SpriteRenderer& renderer) override;
    void WriteMatrices(engine::Material& material, const engine::SpriteRenderer& renderer) override;

    engine::Ref<SpriteUIEffect> target, registered_;
    std::optional<SpriteUIEffectPreset> preset;
    bool useTargetTransform = true;  // gradations lie as on the target's sprite
};

}  // namespace game
