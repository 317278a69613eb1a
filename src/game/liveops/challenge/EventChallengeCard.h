#pragma once
#include "engine/scene/Component.h"
#include "game/liveops/challenge/EventChallenge.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class Container;
class NewUILocalize;
class TimeLeftLabel;

// A challenge's card: how long its session has left or, greyed, how long it is until the next.
class EventChallengeCard : public engine::Component {
public:
    engine::Ref<engine::Image> _background;
    engine::Ref<TimeLeftLabel> _timeText;
    engine::Ref<engine::Label> _timerTitle;
    engine::Ref<NewUILocalize> _line;  // what there is to win
    engine::Event<EventChallengeType> OnClick;

    void Init(EventChallengeType type, Container& scope);
    void OnCardClick();
    DESCRIBED(EventChallengeCard, _background, _timeText, _timerTitle, _line, OnCardClick)

private:
    void OnEnabled() override {
        if (controller_) RefreshUI();
    }
    void RefreshUI();

    EventChallengeType type_ = EventChallengeType::SongChallenge;
    IEventChallengeController* controller_ = nullptr;
    const IEventChallengeTimer* timer_ = nullptr;
};

}  // namespace game
