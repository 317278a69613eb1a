#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/events/Event.h"
#include "engine/scene/Component.h"

namespace game {

enum class EventTimeStatus : int { NotStarted = 0, InProgress = 1, Locked = 2 };  // Locked: it waits for its start
DESCRIBED_ENUM(EventTimeStatus, NotStarted, InProgress, Locked)
enum class EventChallengeType : int { WeeklyChallenge = 0, SongChallenge = 1 };
DESCRIBED_ENUM(EventChallengeType, WeeklyChallenge, SongChallenge)
enum class EventChallengeCardState : int { Locked = -1, Unlocked = 0, TimeLocked = 1, UnlockedWithTimeDuration = 2 };

// A challenge registers itself as these two, keyed by its EventChallengeType. Times are the device's.
class IEventChallengeTimer {
public:
    virtual ~IEventChallengeTimer() = default;
    virtual EventTimeStatus GetTimeStatus() const = 0;
    virtual engine::DateTime GetStartTime() const = 0;
    virtual engine::DateTime GetEndTime() const = 0;
    virtual engine::TimeSpan GetDuration() const = 0;  // to the end of the session, or else to the next start
    virtual engine::TimeSpan GetStartDuration() const = 0;
};

class IEventChallengeController {
public:
    virtual ~IEventChallengeController() = default;
    virtual EventChallengeCardState GetEventCardState() const = 0;
    virtual void StartEvent() = 0;
    virtual void EndEvent() = 0;

    engine::Event<> OnEventStart, OnEventEnd;  // after the new state is saved
};

// The screen of a challenge, which the challenge tab opens and closes.
class EventChallengeViewBase : public engine::Component {
public:
    engine::Event<> OnOpen, OnClose;

    virtual EventChallengeType ChallengeType() const = 0;
    virtual bool ShowNotification() const { return false; }  // the tab's button gets a dot
    virtual void Open();
    virtual void Close();
    DESCRIBED(EventChallengeViewBase, Close)
};

struct EventChallengeHelper {
    static constexpr std::string_view UGUI_BATTLE_FIRST_SHOW_KEY = "UGUI_BATTLE_FIRST_SHOW_KEY";
    static bool AvailableChallenge();
};

}  // namespace game
