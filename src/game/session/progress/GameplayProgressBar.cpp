#include "game/session/progress/GameplayProgressBar.h"

#include "engine/base/Numbers.h"
#include "engine/motion/TweenValue.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/gameplay/judging/score/StarCrownManager.h"
#include "game/kit/signals/SignalBus.h"
#include "game/tiles/NoctaviaGameplayData.h"

namespace game {
namespace {

constexpr float kFirstThird = 0.3336f, kSecondThird = 0.6667f;

bool IsOverlay() { return ConfigManager::Instance().GameConfigsFrb().abReviveUI().IsOverlay; }

}  // namespace

float GameplayProgressBar::ConvertProgressRange(float progress, float fromMin, float fromMax, float toMin,
                                                float toMax) {
    if (engine::NearlyEqual(fromMin, fromMax)) return toMin;
    return std::clamp((progress - fromMin) * (toMax - toMin) / (fromMax - fromMin) + toMin, toMin, toMax);
}

void GameplayProgressBar::OnFirstFrame() {
    const bool isOn = ConfigManager::Instance().GameConfigsFrb().enableStarCrownBar;
    if (!isOn || NoctaviaGameplayData::IsChallengeMode()) return SetActive(false);
    GamePlayCore& core = GamePlayCore::Instance();
    core.OnGameStart += {this, &GameplayProgressBar::OnGameStart};
    core.OnLoseGame += {this, &GameplayProgressBar::OnLoseGame};
    core.OnContinueGame += {this, &GameplayProgressBar::OnContinueGame};
    core.OnEndGame += {this, &GameplayProgressBar::OnEndGame};
    StarCrownManager::onStarChange() += {this, &GameplayProgressBar::onStarChange};
    if (core.Signals()) core.Signals()->Subscribe<ReplaySignal>({this, &GameplayProgressBar::OnReplaySignal});
    Init();
}

void GameplayProgressBar::OnDestroyed() {
    updateProgressTween_.Kill();
    StarCrownManager::onStarChange() -= {this, &GameplayProgressBar::onStarChange};
}

void GameplayProgressBar::OnFrame() {
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    if (forceStopProgressCheck_ || !core || !core->isPlaying || core->currentAudioLength <= 0) return;
    const float played = std::clamp(core->accumulatedDeltaTimeCurrentLoop / core->currentAudioLength, 0.0f, 1.0f);
    StarCrownManager::Instance().OnProgressUpdated(played);
    convertedProgress_ = currentStar_ == 4   ? ConvertProgressRange(played, kFirstThird, 1, kFirstThird, kSecondThird)
                         : currentStar_ == 5 ? ConvertProgressRange(played, 0, 1, kSecondThird, 1)
                                             : played;
    UpdateProgress(convertedProgress_, true);
}

void GameplayProgressBar::UpdateProgress(float from, float to, float duration) {
    UpdateProgress(from, false);
    updateProgressTween_.Kill();
    const auto value = std::make_shared<float>(from);
    updateProgressTween_ = engine::TweenOf<float>(
        *this, [value] { return *value; },
        [this, value](const float& v) {
            *value = v;
            UpdateProgress(v, false);
        },
        to, duration);
    updateProgressTween_.SetEase(engine::Ease::Linear);
}

void GameplayProgressBar::Slide(float toY, engine::Ease ease) {
    engine::TheTweens().Kill(Owner());
    engine::MoveLocalYTo(Owner(), toY, 0.5).SetEase(ease);
}

void GameplayProgressBar::OnGameStart(int) {
    forceStopProgressCheck_ = false;
    SetActive(true);
}
void GameplayProgressBar::OnLoseGame() {
    if (IsOverlay()) SetActive(false);
}
void GameplayProgressBar::OnContinueGame() {
    if (IsOverlay()) SetActive(true);
}
void GameplayProgressBar::OnEndGame() { SetActive(false); }
void GameplayProgressBar::OnReplaySignal(const ReplaySignal&) { OnReplay(); }

}  // namespace game
