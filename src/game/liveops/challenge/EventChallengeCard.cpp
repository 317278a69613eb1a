#include "game/liveops/challenge/EventChallengeCard.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/kit/container/Container.h"
#include "game/rewards/RewardSongs.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/parts/TimeLeftLabel.h"
#include "game/ui/text/NewUILocalize.h"

namespace game {

void EventChallengeCard::Init(EventChallengeType type, Container& scope) {
    type_ = type;
    controller_ = &scope.Resolve<IEventChallengeController>(type);
    controller_->OnEventStart += {this, &EventChallengeCard::RefreshUI};
    controller_->OnEventEnd += {this, &EventChallengeCard::RefreshUI};
    timer_ = &scope.Resolve<IEventChallengeTimer>(type);
    RefreshUI();
}

void EventChallengeCard::OnCardClick() { OnClick(type_); }

void EventChallengeCard::RefreshUI() {
    const EventChallengeCardState state = controller_->GetEventCardState();
    const bool waits = state == EventChallengeCardState::TimeLocked || state == EventChallengeCardState::Locked;
    _background->values.Set("_EffectAmount", waits ? 0.85f : 0.f);
    _timerTitle->text = LocalizationData::Get(waits ? "challenge.starts_in" : "challenge.ends_in");
    _line->key = RewardSongs::IsAnyLeft() ? "challenge.line" : "challenge.line_stars";
    _line->OnLocalize();
    _timeText->Follow([timer = timer_] { return timer->GetDuration(); });
}

}  // namespace game
