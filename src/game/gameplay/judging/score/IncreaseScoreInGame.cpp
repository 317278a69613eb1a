#include "game/gameplay/judging/score/IncreaseScoreInGame.h"

#include "engine/base/math/Numbers.h"
#include "engine/motion/TweenValue.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/JudgingFeatures.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/inventory/Counter.h"
#include "game/player/run/MultiplierSystem.h"
#include "game/tiles/start/TileStart.h"

namespace game {
namespace {

int PointsFor(HitPrecision hit) {
    const GameConfigModel& points = ConfigManager::Instance().GameConfigs();
    switch (hit) {
        case HitPrecision::PERFECT: return points.SCORE_PERFECT;
        case HitPrecision::GREAT: return points.SCORE_GREAT;
        case HitPrecision::GOOD: return points.SCORE_GOOD;
        case HitPrecision::BAD: return points.SCORE_BAD;
        default: return 0;
    }
}

engine::PerRun<engine::Event<int>> scoreChanged;

}  // namespace

engine::Event<int>& IncreaseScoreInGame::OnScoreChange() { return *scoreChanged; }

void IncreaseScoreInGame::OnCreated() {
    GamePlayCore& core = GamePlayCore::Instance();
    NoteHitPrecisionLogic::OnTileHit_PointerDown() += {this, &IncreaseScoreInGame::OnTileHit};
    core.OnTileHit_Completed += {this, &IncreaseScoreInGame::OnTileCompleted};
    core.OnGameStart += {this, &IncreaseScoreInGame::OnGameStart};
    TileStart::onStartInCheckPoint() += {this, &IncreaseScoreInGame::OnStartFromCheckPoint};
    MessageBus::Instance().Subscribe(MessageBusType::BonusScore, {this, &IncreaseScoreInGame::OnBonusScore});
    if (_signalBus) _signalBus->Subscribe<ReplaySignal>({this, &IncreaseScoreInGame::OnReplay});
}

void IncreaseScoreInGame::InCreaseScore(HitPrecision hit) {
    const auto& feature = Singleton::FeatureConfig().ScoreMultiplier;
    const float multiplier = feature.IsEnabled() ? feature.Config().Multiplier : 1;
    AddScoreToGame(engine::RoundToInt(static_cast<float>(PointsFor(hit)) * multiplier));
}

void IncreaseScoreInGame::AddScoreToGame(int scoreIncrease) {
    if (scoreIncrease < 1) return;
    const int xFactor = GamePlayCore::Instance().IsInFeverMode() ? 2 : 1;
    SetScore(TheCounter().score + scoreIncrease * xFactor * MultiplierSystem::Instance().TotalMultiplier());
}

void IncreaseScoreInGame::SetScore(int score) {
    TheCounter().score = score;
    OnScoreChange()(score);
    if (!animScoreDisplay) return;
    engine::TheTweens().Kill(*animScoreDisplay, true);
    engine::PunchScale(*animScoreDisplay, engine::Vec3(0.12f, 0.12f, 0), 0.2, 1, 0);
}

// A long tile says twice that it is done; its bonus counts once.
void IncreaseScoreInGame::OnTileCompleted(TileBase& tile) {
    if (tile.ContentSize().y > tile.tileSizeY) AddScoreToGame(std::exchange(tile.bonus, 0));
}

void IncreaseScoreInGame::OnBonusScore(const Message& message) { AddScoreToGame(message.data.Or(0)); }

void IncreaseScoreInGame::OnGameStart(int) { Owner().SetActive(true); }

void IncreaseScoreInGame::OnStartFromCheckPoint(int, int score) {
    if (score == TheCounter().score) return;
    TheCounter().score = 0;
    AddScoreToGame(score);
}

void IncreaseScoreInGame::UpdateScore(int from, int to, double duration) {
    counting_.Kill();
    TheCounter().score = from;
    counting_ = engine::TweenOf<float>(
        *this, [from] { return static_cast<float>(from); },
        [this](const float& score) { SetScore(engine::RoundToInt(score)); }, static_cast<float>(to), duration);
    counting_.SetEase(engine::Ease::Linear);
}

void IncreaseScoreInGame::ResetScore() {
    counting_.Kill();
    SetScore(0);
    Owner().SetActive(false);
}

}  // namespace game
