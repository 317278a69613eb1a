#include "game/liveops/events/EventSession.h"

#include "game/kit/KeptDate.h"
#include "game/player/PlayerDataService.h"

namespace game {

// The spans come from remote settings, and dates end with the year 9999.
static engine::TimeSpan Sensible(engine::TimeSpan span) {
    return std::clamp(span, engine::TimeSpan(), engine::TimeSpan::FromDays(1000));
}

EventSession::EventSession(engine::DateTime& end, engine::DateTime& restEnd, Spans spans)
    : end_(end), restEnd_(restEnd), spans_{Sensible(spans.runs), Sensible(spans.rests)} {}

void EventSession::Begin(engine::DateTime now) {
    end_ = now + spans_.runs;
    restEnd_ = {};
}

void EventSession::End(engine::DateTime now) {
    if (end_.ticks == 0) return;
    restEnd_ = std::min(now, end_) + spans_.rests;
    end_ = {};
}

EventPhase EventSession::Renew(engine::DateTime now) {
    MendKeptDate(end_, now, spans_.runs);
    MendKeptDate(restEnd_, now, spans_.rests);
    if (end_.ticks != 0) {
        if (now < end_) return EventPhase::Running;
        End(now);
    }
    if (restEnd_.ticks != 0) {
        if (now < restEnd_) return EventPhase::Resting;
        restEnd_ = {};
    }
    return EventPhase::Ready;
}

engine::TimeSpan EventSession::Left(engine::DateTime now) const {
    const engine::DateTime until = end_.ticks != 0 ? end_ : restEnd_;
    return std::max(until - now, engine::TimeSpan());
}

bool PayOnce(bool& paid, engine::FunctionRef<void()> grant, engine::FunctionRef<void()> save) {
    if (paid) return false;
    paid = true;  // first, so that what the grant sets off cannot come back for more
    grant();
    save();
    PlayerDataService::Instance().ForceSave(true);
    return true;
}

}  // namespace game
