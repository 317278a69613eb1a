#pragma once
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Curve.h"
#include "engine/scene/Component.h"
#include "game/effects/shader/SpriteUIEffectPreset.h"

namespace game {

class SpriteUIEffectReplica;

// Gives the sprite beside it a material of its own with the sprite shader, while it is enabled. All changes of a
// frame are written together, late in it.
class SpriteEffectMaterial : public engine::Component {
public:
    void SetDirty() { dirty_ = true; }
    bool IsDirty() const { return dirty_; }
    void Rehearse();  // has its shader compiled now, even while it is hidden
    DESCRIBED(SpriteEffectMaterial)

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;
    virtual void WriteValues(engine::Material&, const engine::SpriteRenderer&) {}
    virtual void WriteMatrices(engine::Material&, const engine::SpriteRenderer&) {}

private:
    engine::Ref<engine::SpriteRenderer> renderer_;
    engine::Ref<engine::Material> material_, previous_;
    engine::Ref<engine::Sprite> writtenSprite_;
    engine::Vec2 writtenSize_{0};
    bool dirty_ = true;
};

// The groups that a rate drives; Event is the tweener's own.
struct CullingMask {
    enum : int {
        Tone = 1,
        Color = 2,
        Sampling = 4,
        Transition = 8,
        GradiationOffset = 32,
        GradiationRotation = 64,
        EdgeShiny = 256,
        AllGroups = 367,
        Event = std::numeric_limits<int>::min()
    };
};

// Filters the sprite beside it.
//
//     "SpriteUIEffect": { "look": { "toneFilter": "Sepia" } }
//     effect.Set(&SpriteUIEffectPreset::toneIntensity, 0.5f);
class SpriteUIEffect : public SpriteEffectMaterial {
public:
    const SpriteUIEffectPreset& Look() const { return look; }
    template <class T>
    void Set(T SpriteUIEffectPreset::* parameter, const std::type_identity_t<T>& value) {
        SpriteUIEffectPreset changed = look;
        changed.*parameter = value;
        changed.ClampToRanges();
        if (!IsSame(changed.*parameter, look.*parameter)) LoadPreset(changed);
    }
    void LoadPreset(SpriteUIEffectPreset preset);
    void SaveToPreset(SpriteUIEffectPreset& preset) const { preset = look; }
    float TransitionRotation() const { return transitionRotation_; }
    void SetTransitionRotation(float degrees);
    void SetRate(float rate, int mask);  // of the groups in the mask that are in use

    void RegisterReplica(SpriteUIEffectReplica& replica);
    void UnregisterReplica(SpriteUIEffectReplica& replica);
    void WriteValues(engine::Material& material, const engine::SpriteRenderer& renderer) override;
    void WriteMatrices(engine::Material& material, const engine::SpriteRenderer& renderer) override;

    DESCRIBED(SpriteUIEffect, look, gradationGradient,
              (TransitionRotation, Sets(&SpriteUIEffect::SetTransitionRotation), "transitionRotation"), SetRate)

private:
    template <class T>
    static bool IsSame(const T& a, const T& b) {
        return a == b;
    }
    static bool IsSame(float a, float b);
    static bool IsSame(engine::Vec2 a, engine::Vec2 b) {
        return IsSame(engine::Color{a.x, a.y}, engine::Color{b.x, b.y});
    }
    static bool IsSame(engine::Color a, engine::Color b);
    void OnDestroyed() override;
    void Changed();
    const engine::Texture& BakedGradient();

    SpriteUIEffectPreset look;
    engine::Gradient gradationGradient;
    float transitionRotation_ = 0;
    engine::Ref<engine::Texture> baked_;
    std::vector<engine::Ref<SpriteUIEffectReplica>> replicas_;
};

}  // namespace game
