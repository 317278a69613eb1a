#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/events/FunctionRef.h"

namespace game {

enum class EventPhase { Ready, Running, Resting };

// The calendar of an event that runs for a while and then rests, on the dates of the feature's own saved record. Year 1
// stands for "not set". Whoever changes the phase saves the record in the same frame.
//
//     EventSession race{data.end, data.nextStart, {.runs = length, .rests = cooldown}};
//     if (race.Renew(DateTime::UtcNow()) == EventPhase::Ready) race.Begin(DateTime::UtcNow());
class EventSession {
public:
    struct Spans {
        engine::TimeSpan runs, rests;
    };
    EventSession(engine::DateTime& end, engine::DateTime& restEnd, Spans spans);  // spans of 0 to 1000 days

    void Begin(engine::DateTime now);
    void End(engine::DateTime now);  // the rest begins; an event that is not running keeps its rest
    // What the calendar did since the last look. An event that ran out meanwhile has rested since it did.
    EventPhase Renew(engine::DateTime now);
    engine::TimeSpan Left(engine::DateTime now) const;  // of the run or the rest; 0 when it is ready

private:
    engine::DateTime& end_;
    engine::DateTime& restEnd_;
    Spans spans_;
};

// Pays a reward that a saved record marks as paid. The mark, the player's profile and what `save` writes reach the disk
// together, so a game that is killed has paid it once or not yet. False when it was paid before.
bool PayOnce(bool& paid, engine::FunctionRef<void()> grant, engine::FunctionRef<void()> save);

}  // namespace game
