#pragma once
// Small pieces of a theme, or of the play's scene, that follow the mood.
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"

namespace engine {
class Image;
class Material;
class Sprite;
class SpriteRenderer;
class Texture;
}  // namespace engine

namespace game {

class CosmeticController;
class SignalBus;
struct Message;
struct ReplaySignal;

// Base of backgrounds that change by themselves, whatever their theme's controller does.
class ThemeBackground : public engine::Component, public Injected<ThemeBackground> {
public:
    std::vector<engine::Ref<engine::Sprite>> _backgroundSprites;  // by mood; beyond them the nearest counts

    void Construct(SignalBus* signalBus);
    int ValidateMoodIndex(int mood) const;
    DESCRIBED(ThemeBackground, _backgroundSprites)

protected:
    void OnCreated() override;
    virtual void OnMoodChange(int) {}
    virtual void OnReplay() {}
    engine::Sprite* SpriteOf(int mood) const;

private:
    void OnMoodChangeMessageBus(const Message& message);
    void OnReplaySignal(const ReplaySignal&) { OnReplay(); }
    SignalBus* _signalBus = nullptr;
};

// A sprite in the world that shows each mood's picture.
class DefaultThemeBackground : public ThemeBackground {
public:
    engine::Ref<engine::SpriteRenderer> _backgroundRenderer;
    float _transitionDelay = 0.1f;
    DESCRIBED(DefaultThemeBackground, _backgroundRenderer, _transitionDelay)

private:
    void OnMoodChange(int mood) override;
    engine::Routine Change(int mood);
};

// Two images on a canvas: the upper one gives way to the next mood's picture through an effect of its material.
class StarTransitionThemeBackground : public ThemeBackground {
public:
    engine::Ref<engine::Image> _currentBG, _nextBG;
    std::string rateProperty = "_TransitionRate";  // of the upper image's material, from 0 to 1
    float seconds = 0.8f;

    void TransitionToNextBackground(engine::Sprite* sprite);
    DESCRIBED(StarTransitionThemeBackground, _currentBG, _nextBG, rateProperty, seconds)

private:
    void OnMoodChange(int mood) override;
    void OnTransitionEffectComplete();
    void SetRate(float rate) const;

    engine::Tween _uiFXTweener;
    int _moodChangeCount = 0;
};

// Shows one of its effects with each change of mood, in turns.
class MoodChangeTransition : public engine::Component {
public:
    std::vector<engine::Ref<engine::Entity>> _effects;
    void RunTransitionEffect();
    DESCRIBED(MoodChangeTransition, _effects, RunTransitionEffect)

private:
    std::size_t _effectIndex = 0;
};

// Hands the theme's current background to the material of the renderer beside it, as "_ColorTintTex".
class AutoInjectTintTexture : public engine::Component, public Injected<AutoInjectTintTexture> {
public:
    void Construct(CosmeticController* cosmeticController);
    void UpdateColorTintTexture(engine::Texture* texture) const;
    DESCRIBED(AutoInjectTintTexture)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnMoodChangeSprite(const Message& message) const;

    engine::Ref<CosmeticController> _cosmeticController;
    engine::Ref<engine::Material> _material;
};

// Shows the sprite that goes with the theme's current background.
class ChangeSpriteByEvent : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> spriteTile;
    std::vector<engine::Ref<engine::Sprite>> arrSprTile;
    void SetSpriteTile(int index) const;
    DESCRIBED(ChangeSpriteByEvent, spriteTile, arrSprTile)

private:
    void OnCreated() override;
    void OnMoodChange(const Message& message) const;
};

}  // namespace game
