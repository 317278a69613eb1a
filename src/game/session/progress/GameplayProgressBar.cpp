#include "game/session/progress/GameplayProgressBar.h"

#include "engine/base/math/Numbers.h"
#include "engine/motion/TweenValue.h"
#include "engine/time/Clock.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/gameplay/judging/score/StarCrownManager.h"
#include "game/kit/signals/SignalBus.h"
#include "game/session/GamePlaySceneController.h"
#include "game/session/losing/popup/ContinuePopUpAB_Apr1.h"

namespace game {
namespace {

constexpr float kFirstThird = 0.3336f, kSecondThird = 0.6667f;
constexpr float kFillSeconds = 0.1f;
constexpr double kSlideSeconds = 0.5;
constexpr double kAwardDelay = 1;  // seconds; the song's own moment comes first

bool IsOverlay() { return ConfigManager::Instance().GameConfigsFrb().abReviveUI().IsOverlay; }

}  // namespace

float GameplayProgressBar::ConvertProgressRange(float progress, float fromMin, float fromMax, float toMin,
                                                float toMax) {
    if (engine::NearlyEqual(fromMin, fromMax)) return toMin;
    return std::clamp((progress - fromMin) * (toMax - toMin) / (fromMax - fromMin) + toMin, toMin, toMax);
}

void GameplayProgressBar::OnFirstFrame() {
    originalY_ += Owner().LocalPosition().y;
    const bool isOn = ConfigManager::Instance().GameConfigsFrb().enableStarCrownBar;
    if (!isOn || !StarCrownManager::HasAwards()) return SetActive(false);
    GamePlayCore& core = GamePlayCore::Instance();
    core.OnGameStart += {this, &GameplayProgressBar::OnGameStart};
    core.OnLoseGame += {this, &GameplayProgressBar::OnLoseGame};
    core.OnContinueGame += {this, &GameplayProgressBar::OnContinueGame};
    ContinuePopUpAB_Apr1::OnContinueForVip() += {this, &GameplayProgressBar::OnContinueGame};
    core.OnEndGame += {this, &GameplayProgressBar::OnEndGame};
    StarCrownManager::onStarChange() += {this, &GameplayProgressBar::onStarChange};
    if (core.Signals()) core.Signals()->Subscribe<ReplaySignal>({this, &GameplayProgressBar::OnReplaySignal});
    UpdateProgress(0, false);
    Init();
}

void GameplayProgressBar::OnDestroyed() {
    updateProgressTween_.Kill();
    ContinuePopUpAB_Apr1::OnContinueForVip() -= {this, &GameplayProgressBar::OnContinueGame};
    StarCrownManager::onStarChange() -= {this, &GameplayProgressBar::onStarChange};
}

void GameplayProgressBar::OnFrame() {
    const auto played = StarCrownManager::PartPlayed();
    if (forceStopProgressCheck_ || !played) return;
    convertedProgress_ = currentStar_ == 4   ? ConvertProgressRange(*played, kFirstThird, 1, kFirstThird, kSecondThird)
                         : currentStar_ == 5 ? ConvertProgressRange(*played, 0, 1, kSecondThird, 1)
                                             : *played;
    UpdateProgress(convertedProgress_, true);
}

void GameplayProgressBar::UpdateProgress(float value, bool tween) {
    const float to = std::clamp(value, 0.0f, 1.0f);
    const float from = tween ? fill_.shown : to;
    fill_ = {.shown = from, .from = from, .to = to};
    if (!tween) ShowFill(to);
}

void GameplayProgressBar::OnLateFrame() {
    if (fill_.shown == fill_.to) return;
    fill_.seconds += engine::TheClock().delta;
    const float part = fill_.seconds / kFillSeconds;
    fill_.shown = part < 1 ? engine::Mix(fill_.from, fill_.to, engine::Eased(manner_.fill, part)) : fill_.to;
    ShowFill(fill_.shown);
}

void GameplayProgressBar::UpdateProgress(float from, float to, float duration) {
    UpdateProgress(from, false);
    updateProgressTween_.Kill();
    updateProgressTween_ = engine::TweenOf<float>(
        *this, [from] { return from; }, [this](const float& value) { UpdateProgress(value, false); }, to, duration);
    updateProgressTween_.SetEase(engine::Ease::Linear);
}

void GameplayProgressBar::onStarChange(int star, bool) {
    currentStar_ = star;
    if (star == 5) forceStopProgressCheck_ = true;
    StartStep(AwardLater(star));
}

engine::Routine GameplayProgressBar::AwardLater(int star) {
    co_await engine::Seconds(kAwardDelay);
    if (currentStar_ > 0) ShowAward(star);  // unless the song was begun anew meanwhile
}

void GameplayProgressBar::WaitAbove(float height) {
    engine::TheTweens().Kill(Owner());
    Owner().SetLocalPosition({Owner().LocalPosition().x, originalY_ + height, 0});
    SetActive(false);
}

void GameplayProgressBar::OnGameStart(int) {
    forceStopProgressCheck_ = false;
    SetActive(true);
    engine::TheTweens().Kill(Owner());
    engine::MoveLocalYTo(Owner(), originalY_, kSlideSeconds).SetEase(manner_.slide);
}
void GameplayProgressBar::OnLoseGame() {
    if (IsOverlay()) SetActive(false);
}
void GameplayProgressBar::OnContinueGame() { SetActive(true); }
// Between two rounds it still shows what was earned.
void GameplayProgressBar::OnEndGame() {
    const GamePlaySceneController* scene = GamePlayCore::Instance().SceneController();
    if (!scene || scene->IsOver() || IsOverlay()) SetActive(false);
}
void GameplayProgressBar::OnReplaySignal(const ReplaySignal&) {
    currentStar_ = 0;
    UpdateProgress(0, false);
    OnReplay();
}

}  // namespace game
