#include "game/tiles/older/ActionPhaseThemes.h"

#include "engine/base/math/Random.h"
#include "engine/motion/PictureTweens.h"
#include "engine/motion/animators/Animator.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/effects/Showing.h"
#include "game/themes/decor/Clips.h"
#include "game/themes/decor/CloudsMove.h"
#include "game/themes/decor/FireworkShow.h"
#include "game/themes/decor/SmokeEffect.h"
#include "game/themes/decor/SpectrumController.h"
#include "game/ui/states/VisualState.h"

namespace game {
namespace {

// Plays a clip again and again, after pauses of random length.
engine::Routine PlayNowAndThen(engine::Ref<engine::Animator> clip, float minSeconds, float maxSeconds) {
    while (clip) {
        co_await engine::UnscaledSeconds(engine::TheRandom().Float(minSeconds, maxSeconds));
        PlayClip(clip);
    }
}

}  // namespace

void NormalActionPhaseThemes::OnPhase(int phase) {
    ActionPhaseBGMainGameController::OnPhase(phase);
    if (bgAnimator && phase == 1) bgAnimator->SetTrigger("FirstStar");
    if (bgAnimator && phase == 4) bgAnimator->SetTrigger("FirstCrown");
    if (bgAnimator && phase == 5) bgAnimator->SetTrigger("SecondCrown");
    if (particleBubble && phase == 1) particleBubble->limit = 10;
    if (particleBubble && phase == 3) particleBubble->limit = 100;
    if (phase == 1) Show(particleBubble, true);
    if (phase == 1 && ConfigManager::Instance().GameConfigs().usesnowingame) Show(particleWinter, true);
    if (phase == 2 || phase == 5) ShowAndPlay(particleSnow);
    if (phase != 4) return;
    StopAndClear(particleSnow);
    Show(particleSnow, false);
    ShowAndPlay(particleStarFly);
}

// --- pictures behind veils

void PopularActionPhaseThemes::OnEnabled() {
    ActionPhaseBGMainGameController::OnEnabled();
    for (const auto& veil : blurEffect) veil->SetEnabled(false);
}

void PopularActionPhaseThemes::FadeVeils(float alpha, float seconds, const engine::Delegate<void()>& whenDone) {
    if (blurEffect.empty()) return whenDone();
    engine::Tween last;
    for (const auto& veil : blurEffect) {
        veil->SetEnabled(true);
        last = engine::FadeTo(*veil, alpha, seconds);
    }
    last.OnComplete(whenDone);
}

void PopularActionPhaseThemes::OnPhase(int phase) {
    constexpr float FADE_DURATION = 2;
    ActionPhaseBGMainGameController::OnPhase(phase);
    if (phase != 1 && phase != 2) return;
    if (bgVS) bgVS->SetState(phase);
    FadeVeils(0, FADE_DURATION, {*this, [this, phase] { ShowOnly(effectsPhase, phase); }});
}

void PopularActionPhaseThemes::EffectShowBlurBG(const engine::Delegate<void()>& completedShowBlurBG) {
    TakePerfectLine();
    FadeVeils(1, fadeOutDuration, {*this, [this, completedShowBlurBG] {
                                       Show(bgMain, false);
                                       completedShowBlurBG();
                                   }});
}

// --- stages and landscapes

void IndependenceDayAPThemes::OnPhase(int phase) {
    ActionPhaseBGMainGameController::OnPhase(phase);
    if (phase == 1 && flying_.Done()) flying_ = Start(PlayNowAndThen(planes, 5, 14));
    if (phase != 2) return;
    for (const auto& show : fireworks) show->ActiveEffect(minRandomFirework, maxRandomFirework);
}

void RockThemesActionThemes::OnEnabled() {
    ActionPhaseBGMainGameController::OnEnabled();
    if (!effects.empty()) Start(LightAudience());
}

engine::Routine RockThemesActionThemes::LightAudience() {
    constexpr double kFade = 2;  // seconds
    for (std::size_t now = 0;; now = (now + 1) % effects.size()) {
        engine::FadeTo(*effects[now], 1, kFade);
        co_await engine::Seconds(kFade);
        engine::FadeTo(*effects[(now + effects.size() - 1) % effects.size()], 0, kFade);
        co_await engine::Seconds(kFade);
    }
}

void RockThemesActionThemes::NoteTouched(bool touchOn, bool endRoundMidi) {
    if (spectrum) spectrum->NoteTouch(touchOn, endRoundMidi);
}

void SummerActionPhaseThemes::OnPhase(int phase) {
    ActionPhaseBGMainGameController::OnPhase(phase);
    if (phase == 1 && bouncing_.Done()) bouncing_ = Start(PlayNowAndThen(ballAnm, 8, 20));
    for (const auto& cloud : clouds) {
        if (phase == 1) {
            cloud->speed = speed_1_star_clouds;
            cloud->randomDelay = speed_1_star_clouds - 5;
        }
        if (phase == 3) cloud->rend->color = colorClouds;
    }
}

void WorldCupThemesActionThemes::OnEnabled() {
    ActionPhaseBGMainGameController::OnEnabled();
    Rest();
}

void WorldCupThemesActionThemes::OnPhase(int phase) {
    ActionPhaseBGMainGameController::OnPhase(phase);
    cheering_.End();
    cheering_ = Start(Cheer());
}

engine::Routine WorldCupThemesActionThemes::Cheer() {
    PlayClip(goal);
    co_await engine::Seconds(5);
    StopClip(goal);
    Rest();
}

void WorldCupThemesActionThemes::Rest() const {
    if (goalRend) engine::FadeTo(*goalRend, 0.1f, 0.1);
}

}  // namespace game
