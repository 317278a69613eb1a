#include "game/session/bars/StarCrown3DController.h"

#include "engine/motion/TweenValue.h"
#include "engine/particles/Particles.h"
#include "game/config/abtest/AbtestController.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/score/StarCrownManager.h"
#include "game/songs/Stars.h"

namespace game {
namespace {

engine::PerRun<engine::Event<>> effectComplete;

}  // namespace

engine::Event<>& StarCrown3DController::OnRunEffectComplete() { return *effectComplete; }

bool StarCrown3DController::IsAnimStarCrown3D() {
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    return AbtestController::Instance().GetOptionAb("AB_ANIM_STAR_CROWN_3D") >= 0 && !(core && core->IsSkipping);
}

void StarCrown3DController::OnEnabled() {
    Listen(StarCrownManager::onStarChange(), {this, &StarCrown3DController::onStarChange});
    GamePlayCore& core = GamePlayCore::Instance();
    Listen(core, core.OnGameStart, {this, &StarCrown3DController::OnGameStart});
    Listen(core, core.OnLoseGame, {this, &StarCrown3DController::OnLoseGame});
}

// Played anew, a song is celebrated anew.
void StarCrown3DController::OnGameStart(int loop) {
    if (loop == 0) currentStar_ = 0;
}

void StarCrown3DController::onStarChange(int newStar, bool) {
    if (!IsAnimStarCrown3D() || newStar == currentStar_) return;
    currentStar_ = newStar;
    const auto place = static_cast<std::size_t>(newStar - 1);
    targetJump_ = place < listTargetSprite.size() ? listTargetSprite[place] : nullptr;
    if (running_.run) running_.End();
    if (target_) target_->SetActive(false);
    target_ = newStar > kStars ? crown : star;
    if (target_) running_ = Start(Run());
}

void StarCrown3DController::Turn(const engine::Curve& ease) const {
    constexpr int kTurns = 4;
    target_->SetLocalAngles(vecRotateStart);
    engine::TurnBy(*target_, -vecRotateStart, TIME_ANIM / kTurns).SetEase(ease).SetLoops(kTurns);
}

engine::Routine StarCrown3DController::Run() {
    engine::TheTweens().Kill(*target_);
    target_->SetActive(true);
    target_->SetLocalPosition(vecPosStart);
    target_->SetLocalScale(vecStart);
    engine::ScaleTo(*target_, engine::Vec3(1), TIME_ANIM).SetEase(rotate);
    Turn(rotate);
    if (effect) effect->Owner().SetActive(false);
    co_await engine::Seconds(TIME_ANIM * 0.75);
    if (effect) effect->Owner().SetActive(true);
    co_await engine::Seconds(TIME_DELAY_JUMP1);
    co_await engine::EndOfFrame();
    Turn(jump);
    engine::ScaleTo(*target_, vecStart, TIME_ANIM).SetEase(jump);
    if (targetJump_) {
        const engine::Vec3 place = target_->Parent()->ToLocal(targetJump_->Position());
        engine::JumpTo(*target_, {place.x, place.y, 0}, power, num, TIME_ANIM).SetEase(jump);
    }
    co_await engine::Seconds(TIME_ANIM);
    target_->SetActive(false);
    OnRunEffectComplete()();
}

void StarCrown3DController::OnLoseGame() {
    if (!IsAnimStarCrown3D() || !target_) return;
    if (running_.run) running_.End();
    engine::TheTweens().Kill(*target_);
    target_->SetActive(false);
    OnRunEffectComplete()();
}

}  // namespace game
