#pragma once
// Backgrounds of the older play scene that do more than show something with each star.
#include "game/tiles/older/ActionPhaseBGMainGameController.h"

namespace engine {
class Animator;
class Particles;
}  // namespace engine

namespace game {

class CloudsMove;
class FireworkShow;
class SpectrumController;
class VisualState;

// Bubbles, snow and shooting stars.
class NormalActionPhaseThemes : public ActionPhaseBGMainGameController {
public:
    engine::Ref<engine::Animator> bgAnimator;
    engine::Ref<engine::Particles> particleBubble, particleWinter, particleSnow, particleStarFly;
    DESCRIBED(NormalActionPhaseThemes, bgAnimator, particleBubble, particleWinter, particleSnow, particleStarFly)

protected:
    void OnPhase(int phase) override;
};

// Shows another picture with each of the first two stars, behind veils that fade.
class PopularActionPhaseThemes : public ActionPhaseBGMainGameController {
public:
    engine::Ref<VisualState> bgVS;
    Objects effectsPhase;
    std::vector<engine::Ref<engine::SpriteRenderer>> blurEffect;
    void EffectShowBlurBG(const engine::Delegate<void()>& completedShowBlurBG) override;
    DESCRIBED(PopularActionPhaseThemes, bgVS, effectsPhase, blurEffect)

protected:
    void OnEnabled() override;
    void OnPhase(int phase) override;

private:
    void FadeVeils(float alpha, float seconds, const engine::Delegate<void()>& whenDone);
};

// Planes now and then, and fireworks.
class IndependenceDayAPThemes : public ActionPhaseBGMainGameController {
public:
    std::vector<engine::Ref<FireworkShow>> fireworks;
    engine::Ref<engine::Animator> planes;
    float minRandomFirework = 1, maxRandomFirework = 3;  // seconds between two
    DESCRIBED(IndependenceDayAPThemes, fireworks, planes, minRandomFirework, maxRandomFirework)

protected:
    void OnPhase(int phase) override;

private:
    engine::Started flying_;
};

// A stage whose spectrum answers the player, before an audience that lights up in turns.
class RockThemesActionThemes : public ActionPhaseBGMainGameController {
public:
    std::vector<engine::Ref<engine::SpriteRenderer>> effects;  // the audience
    engine::Ref<SpectrumController> spectrum;
    using ActionPhaseBGMainGameController::NoteTouched;
    void NoteTouched(bool touchOn, bool endRoundMidi) override;
    DESCRIBED(RockThemesActionThemes, effects, spectrum)

protected:
    void OnEnabled() override;

private:
    engine::Routine LightAudience();
};

// A beach with a ball now and then; its clouds hurry with the first star.
class SummerActionPhaseThemes : public ActionPhaseBGMainGameController {
public:
    engine::Ref<engine::Animator> ballAnm;
    std::vector<engine::Ref<CloudsMove>> clouds;
    float speed_1_star_clouds = 15;
    engine::Color colorClouds;  // from the third star on
    DESCRIBED(SummerActionPhaseThemes, ballAnm, clouds, speed_1_star_clouds, colorClouds)

protected:
    void OnPhase(int phase) override;

private:
    engine::Started bouncing_;
};

// The older scenery in which every star and crown is a goal.
class WorldCupThemesActionThemes : public ActionPhaseBGMainGameController {
public:
    engine::Ref<engine::Animator> goal;
    engine::Ref<engine::SpriteRenderer> goalRend;
    DESCRIBED(WorldCupThemesActionThemes, goal, goalRend)

protected:
    void OnEnabled() override;
    void OnPhase(int phase) override;

private:
    engine::Routine Cheer();
    void Rest() const;
    engine::Started cheering_;
};

}  // namespace game
