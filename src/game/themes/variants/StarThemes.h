#pragma once
// Themes whose scenery grows with the stars that the player earns.
#include "engine/motion/Tween.h"
#include "game/themes/core/ThemeController.h"

namespace engine {
class Animator;
class AudioSource;
}  // namespace engine

namespace game {

class CloudsMove;
class FireworkShow;
class SpectrumController;

// Base of these themes.
class StarTheme : public ThemeController {
public:
    using Renderers = std::vector<engine::Ref<engine::SpriteRenderer>>;
    DESCRIBED(StarTheme)

protected:
    virtual void OnPhase(int phase) = 0;  // 1 to 3: stars; 4 to 6: crowns
    // Plays it again and again, after a pause of random length. Asking twice starts no second chain.
    void PlayNowAndThen(engine::Ref<engine::Animator> clip, float minSeconds, float maxSeconds);

private:
    void OnChangeActionPhase(const Message& message) final;
    engine::Routine Repeat(engine::Ref<engine::Animator> clip, float minSeconds, float maxSeconds);
    bool repeats_ = false;
};

// Fades each phase's picture in over the one before.
class ThemePhaseSprites : public StarTheme {
public:
    Renderers effectsPhase;
    engine::Ref<engine::SpriteRenderer> blurEffect;
    DESCRIBED(ThemePhaseSprites, effectsPhase, blurEffect)

protected:
    void OnEnabled() override;
    void OnPhase(int phase) override;
    engine::Tween OnChangeBGPhase(int phase, float seconds);

private:
    void onFadeComplete(int phase) const;
};

// Its particles pulse with the song, of which it plays a silent copy to have a spectrum.
class VisualTheme : public ThemePhaseSprites {
public:
    int frame2Visual = 5;  // frames from one reading to the next
    int powerFFT = 700;
    DESCRIBED(VisualTheme, frame2Visual, powerFFT)

protected:
    void OnEnabled() override;
    void OnFrame() override;
    void OnPhase(int phase) override;

private:
    bool GetAudioVisual();  // false while there is nothing to play
    void OnAudioStart(float time);
    void OnAudioPause();
    void OnAudioResume();
    void OnAudioSeek(float time);

    engine::Ref<engine::AudioSource> au;
    engine::Tween changeTween;
    int currFrame = 0;
};

// Switches its backgrounds by a visual state, behind a veil that fades.
class ThemeFaded : public StarTheme {
public:
    engine::Ref<VisualState> bgVS;
    Objects effectsPhase;
    Renderers blurEffect;
    DESCRIBED(ThemeFaded, bgVS, effectsPhase, blurEffect)

protected:
    void OnEnabled() override;
    void OnPhase(int phase) override;

private:
    void OnActiveEffect(int phase) const;
};

// A stage with a spectrum that answers the player, and an audience whose layers light up in turns.
class ThemeRock : public StarTheme {
public:
    engine::Ref<engine::Entity> fireUp, musicNote1, musicNote2;
    engine::Ref<SpectrumController> spectrum;
    Renderers effects;
    std::vector<engine::Color> effectColors;  // by mood

    void ChangeBgMainSprite(int idx) override;
    DESCRIBED(ThemeRock, fireUp, musicNote1, musicNote2, spectrum, effects, effectColors)

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnPhase(int phase) override;

private:
    void PlayEffectAudience(std::size_t index);
    void TileTouched(TileBase&, engine::Vec3) const;
    void TileEnded(TileBase&, engine::Vec3) const;
    void OnGameEndRound(int) const;
    engine::Tween tween;
};

class ThemeIndependenceDay : public StarTheme {
public:
    std::vector<engine::Ref<FireworkShow>> fireworks;
    engine::Ref<engine::Animator> planes;
    float minRandomFirework = 1, maxRandomFirework = 3;  // seconds
    DESCRIBED(ThemeIndependenceDay, fireworks, planes, minRandomFirework, maxRandomFirework)

protected:
    void OnPhase(int phase) override;
};

class ThemeSummer : public StarTheme {
public:
    engine::Ref<engine::Entity> birds;
    std::vector<engine::Ref<CloudsMove>> clouds;
    engine::Ref<engine::Animator> ballAnm;
    float speed_1_star_clouds = 15;
    engine::Color colorClouds;
    DESCRIBED(ThemeSummer, birds, clouds, ballAnm, speed_1_star_clouds, colorClouds)

protected:
    void OnPhase(int phase) override;
};

class ThemeBlueSky : public StarTheme {
public:
    engine::Ref<engine::Entity> birds, waves, foam;
    DESCRIBED(ThemeBlueSky, birds, waves, foam)

protected:
    void OnPhase(int phase) override;
};

class ThemeValley : public StarTheme {
public:
    engine::Ref<engine::Entity> effectLeaves, effectBirds;
    DESCRIBED(ThemeValley, effectLeaves, effectBirds)

protected:
    void OnPhase(int phase) override;
};

// Every star and crown is a goal.
class ThemeWorldCup : public StarTheme {
public:
    engine::Ref<engine::Entity> smoke1, smoke2, cloud1, cloud2;
    engine::Ref<engine::Animator> goal;
    engine::Ref<engine::SpriteRenderer> goalRend;
    DESCRIBED(ThemeWorldCup, smoke1, smoke2, cloud1, cloud2, goal, goalRend)

protected:
    void OnEnabled() override;
    void OnPhase(int phase) override;

private:
    void EndGoal() const;
    engine::Tween cheering_;
};

}  // namespace game
