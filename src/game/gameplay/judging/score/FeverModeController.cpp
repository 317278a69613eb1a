#include "game/gameplay/judging/score/FeverModeController.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/time/Clock.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/abtest/AbtestController.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"
#include "game/tiles/EffectPlayer.h"

namespace game {
namespace {

constexpr int kUsualStreak = 30;

}  // namespace

void FeverModeController::OnCreated() {
    GamePlayCore::Instance().fever = this;
    const AbtestController& tests = AbtestController::Instance();
    enable = tests.GetOptionAb("AB_FEVER_MODE5") >= 0;
    const std::string parts = tests.GetDataOptionAb("AB_FEVER_MODE5");  // "30|off"
    const std::size_t bar = parts.find('|');
    if (!enable || bar == parts.npos || bar != parts.rfind('|')) return;
    needSliceAnim = parts.substr(bar + 1) == "on";
    numKeepCombo = engine::ParseNumber<int>(parts.substr(0, bar)).value_or(kUsualStreak);
}

void FeverModeController::CheckFeverModeCondition(int perfectStreak) {
    if (!enable || needSliceAnim) return;
    if (isInfeverMode && perfectStreak <= numKeepCombo) StopFeverMode();
    else if (!isInfeverMode && perfectStreak >= numKeepCombo) StartFeverMode();
}

void FeverModeController::StartFeverMode() {
    isInfeverMode = true;
    timeStart = engine::TheClock().Real();
    MessageBus::Announce({MessageBusType::FeverModeColor, GetCurrentColor()});
    if (!needSliceAnim && GlobalService::Instance().IsMoodChangeAvailable()) return;
    for (const auto& effect : bgParticles) effect->Play();
}

void FeverModeController::StopFeverMode() {
    AnalyticsHelper::LogFeverEvent(timeStart);
    isInfeverMode = false;
    MessageBus::Announce({MessageBusType::FeverModeColor, engine::Color()});
    for (const auto& effect : bgParticles) effect->Clear();
}

void FeverModeController::UpdatePhaseColor(int phase) {
    curColor = std::clamp(phase, 0, std::max(0, static_cast<int>(changeColor.size()) - 1));
}

}  // namespace game
