/*
 * Declares themes that plug into StarTheme by overriding OnPhase, with scene objects held in
 * public described fields. ThemeRock and ThemeWorldCup also keep a private tween, because a
 * running effect has to be stopped or replaced later.
 */
#pragma once
// Themes whose scenery grows with the stars that the player earns.
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Tween.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/themes/variants/StarTheme.h"

namespace engine {
// A declaration is enough here, since the header holds this type only through Ref; the source file
// includes the full one.
class Animator;
}  // namespace engine

namespace game {

class CloudsMove;
class SpectrumController;

// A stage with a spectrum that answers the player, and an audience whose layers light up in turns.
class ThemeRock : public StarTheme {
public:
    engine::Ref<engine::Entity> fireUp, musicNote1, musicNote2;
    engine::Ref<SpectrumController> spectrum;
    // Order matters: the layers light up in list order, and each dims once its successor is lit.
    // Entries are used unchecked, so none may be null.
    Renderers effects;
    // A mood without an entry leaves the layers' colours as they are.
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
    // Holds the current fade of the audience; each turn replaces it, and disabling kills it.
    engine::Tween tween;
};

class ThemeSummer : public StarTheme {
public:
    engine::Ref<engine::Entity> birds;
    std::vector<engine::Ref<CloudsMove>> clouds;
    engine::Ref<engine::Animator> ballAnm;
    // Given to the clouds in phase 1, where it also sets their random delay, 5 lower.
    float speed_1_star_clouds = 15;
    // Tints the clouds in phase 3.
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
    // The pending end of the goal clip, restarted by every phase.
    engine::Tween cheering_;
};

}  // namespace game
