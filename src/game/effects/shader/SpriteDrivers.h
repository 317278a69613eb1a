// Small components that drive the material, the alpha or the picture of sprites.
#pragma once
#include "engine/motion/Curve.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Material;
class SpriteRenderer;
}  // namespace engine

namespace game {

struct ApplyThemeSignal;

// Tints the gloss of the theme and its tiles with the mood's colour. They share their materials, so tiles to come
// have it, too.
class TileGlossMaterialController : public Listener, public Injected<TileGlossMaterialController> {
public:
    engine::Ref<engine::Material> tileGlossMaterial;  // is always tinted

    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }
    DESCRIBED(TileGlossMaterialController, tileGlossMaterial)

private:
    void OnEnabled() override;
    void OnApplyTheme(const ApplyThemeSignal& signal);
    void Collect(const engine::Entity& root);
    void OnMoodColor(const Message& message);

    SignalBus* _signalBus = nullptr;
    std::vector<engine::Ref<engine::Material>> _runtimeMaterials;
};

// Scrolls the picture of a sprite, which should repeat.
class SpriteScroller : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> spriteRenderer;  // none: the one beside it
    float scrollSpeedX = 0.1f, scrollSpeedY = 0.1f;      // pictures a second
    DESCRIBED(SpriteScroller, spriteRenderer, scrollSpeedX, scrollSpeedY)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
};

// Dissolves the sprite beside it in or out whenever it is enabled in a play. Its material has a "_Rate".
class SpriteDissolveEffect : public Listener {
public:
    bool _reverse = false;
    float _duration = 1, _maxRate = 3;
    engine::Ref<engine::SpriteRenderer> _mainSpriteRenderer;  // whose sprite it shows
    engine::Curve _dissolveCurve{{{0, 0, 0, 0}, {1, 1.996246f, 2, 2}}};

    void PlayDissolve();
    DESCRIBED(SpriteDissolveEffect, _reverse, _duration, _maxRate, _mainSpriteRenderer,
              (_dissolveCurve, Mark::Replaced), PlayDissolve)

private:
    void OnCreated() override;
    void OnEnabled() override;
    engine::Routine AnimateDissolve();

    engine::Ref<engine::SpriteRenderer> _transitionSpriteRenderer;
    bool _playOnEnable = false;
};

// One alpha for all sprites on its object and below.
class SpriteGroupAlpha : public engine::Component {
public:
    void SetAlpha(float alpha);
    DESCRIBED(SpriteGroupAlpha, _alpha, SetAlpha)

private:
    void OnEnabled() override { SetAlpha(_alpha); }
    float _alpha = 1;
};

// Lets a sprite fade from its foot up to a part of its height.
class AlphaGradient : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> spriteRenderer;  // none: the one beside it

    void SetupMaterial();
    void SetAlpha(float alpha);  // at the foot
    void SetPercentage(float part);
    DESCRIBED(AlphaGradient, spriteRenderer, SetupMaterial, SetAlpha, SetPercentage)

private:
    void OnDestroyed() override;
    engine::Ref<engine::Material> material_;
};

// Shows whatever picture another object shows, be it a sprite or an image of the interface.
class CopyImageFromTarget : public engine::Component {
public:
    engine::Ref<engine::Entity> sourceObject;
    DESCRIBED(CopyImageFromTarget, sourceObject)

private:
    void OnFrame() override;
};

}  // namespace game
