/*
 * Gives a sprite the look of another effect or of a fixed preset, where choosing one drops the
 * other. A change of source ends in RefreshTarget, which keeps the registration with the watched
 * effect in step and marks the material dirty. The write methods then use the preset first and
 * otherwise the registered effect, and write nothing when there is neither.
 */
#include "game/effects/shader/SpriteUIEffectReplica.h"

namespace game {

bool SpriteUIEffectReplica::IsTargetInScene() const { return target && !target->Owner().Dormant(); }

void SpriteUIEffectReplica::SetTarget(engine::Ref<SpriteUIEffect> effect) {
    if (effect == target) return;
    target = effect;
    preset.reset();
    RefreshTarget(target);
}

void SpriteUIEffectReplica::SetPreset(std::optional<SpriteUIEffectPreset> fixed) {
    if (fixed == preset) return;
    preset = std::move(fixed);
    if (preset) target = nullptr;
    RefreshTarget(target);
}

void SpriteUIEffectReplica::SetUseTargetTransform(bool use) {
    if (std::exchange(useTargetTransform, use) != use) SetDirty();
}

void SpriteUIEffectReplica::RefreshTarget(engine::Ref<SpriteUIEffect> effect) {
    // Leaving the old effect first keeps the replica registered with at most one. The test below
    // looks at the stored target, not at the argument, so callers set target before calling.
    if (registered_) registered_->UnregisterReplica(*this);
    registered_ = IsTargetInScene() ? effect : nullptr;
    if (registered_) registered_->RegisterReplica(*this);
    SetDirty();
}

void SpriteUIEffectReplica::OnEnabled() {
    SpriteEffectMaterial::OnEnabled();
    if (preset) target = nullptr;
    RefreshTarget(target);
}

void SpriteUIEffectReplica::OnDisabled() {
    // target itself is kept, so enabling again can register with the same effect.
    RefreshTarget(nullptr);
    SpriteEffectMaterial::OnDisabled();
}

void SpriteUIEffectReplica::WriteValues(engine::Material& material, const engine::SpriteRenderer& renderer) {
    if (preset) preset->WriteTo(material, renderer.sprite.Get(), nullptr);
    else if (registered_) registered_->WriteValues(material, renderer);
}

void SpriteUIEffectReplica::WriteMatrices(engine::Material& material, const engine::SpriteRenderer& renderer) {
    if (preset) return preset->WriteMatricesTo(material, renderer, 0);
    if (!registered_) return;
    const auto* shape = useTargetTransform ? registered_->Owner().Get<engine::SpriteRenderer>() : &renderer;
    if (shape) registered_->WriteMatrices(material, *shape);
}

}  // namespace game
