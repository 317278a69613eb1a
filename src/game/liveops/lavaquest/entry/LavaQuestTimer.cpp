#include "game/liveops/lavaquest/entry/LavaQuestTimer.h"

#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "game/liveops/lavaquest/LavaQuestService.h"
#include "game/ui/parts/TimeLeftLabel.h"

namespace game {

void LavaQuestTimer::Initialize(LavaQuestService& lavaQuestService) {
    _lavaQuestService = &lavaQuestService;
    _elapsed = 1;
}

void LavaQuestTimer::OnFrame() {
    if (!_lavaQuestService || !text) return;
    _elapsed += engine::TheClock().delta;
    if (_elapsed < 1) return;
    _elapsed = 0;
    text->text = TimeLeft();
}

std::string LavaQuestTimer::TimeLeft() const {
    const LavaQuestModel& model = _lavaQuestService->CurrentModel();
    const bool rests = _lavaQuestService->IsCooldownActive();
    engine::DateTime end;
    if (rests) end = _showCooldownCountdown ? _lavaQuestService->CooldownEnd() : end;
    else if (model.State != LavaQuestState::WaitingForScreenEntry) end = model.EndTime;
    return TimeLeftLabel::Format(end - engine::DateTime::UtcNow(), TimeLeftForm::Clock);
}

}  // namespace game
