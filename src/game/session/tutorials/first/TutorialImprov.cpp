#include "game/session/tutorials/first/TutorialImprov.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/gameplay/engine/GamePlayCore.h"

namespace game {

void TutorialImprov::OnEnabled() {
    GamePlayCore& core = GamePlayCore::Instance();
    Listen(core, core.OnAudioResume, {this, &TutorialImprov::OnAudioResume});
}

void TutorialImprov::OnAudioResume() const {
    constexpr const char* kClosed = "free_revive_tutorial_close";
    AnalyticsHelper::SetAccummulatedCount(kClosed, AnalyticsHelper::GetAccumulatedCount(kClosed) + 1);
    for (const auto& hint : hints) hint->SetActive(false);
}

}  // namespace game
