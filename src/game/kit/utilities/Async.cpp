/*
 * Keeps delayed calls in one queue and goes through it in the Routines phase of the frame loop.
 * Call and Wait queue a call and return its handle, through which it can still be changed, put off
 * or stopped. Times are counted from the clock reading that Process takes, unless Call is told to
 * refresh it. A finished or stopped call stays in the queue, where GetById can still find it,
 * until a pass at or after its time removes it.
 */
#include "game/kit/utilities/Async.h"

#include "engine/time/Clock.h"
#include "engine/time/FrameLoop.h"
#include "game/kit/logging/LogV2.h"

namespace game {

namespace {
constexpr int kChecksPerWarning = 100;
}

Async& Async::Api() {
    static engine::PerRun<Async> api;
    return *api;
}

// Read here already, so that calls made before the first Process have a time to count from.
Async::Async() : realTime_(engine::TheClock().Real()) {
    engine::TheFrameLoop().Add(engine::Phase::Routines, {this, &Async::Process});
}

Async::Handle Async::Call(std::function<void()> action, float delay, std::string id, bool refreshRealtime) {
    if (refreshRealtime) Api().realTime_ = engine::TheClock().Real();
    auto call = std::make_shared<AsyncCallback>();
    call->callback = std::move(action);
    call->time = Api().realTime_ + delay;
    call->id = std::move(id);
    return Api().Add(std::move(call));
}
Async::Handle Async::Wait(std::function<bool()> wait, std::function<void()> action, float delay, std::string id) {
    const Handle call = Call(std::move(action), delay, std::move(id));
    call->waitFunc = std::move(wait);
    return call;
}
Async::Handle Async::Add(Handle call) {
    // Done before the new call is queued, which would otherwise remove itself. Calls without an id
    // do not replace each other.
    if (!call->id.empty()) Kill(call->id);
    return queue_.emplace_back(std::move(call));
}

void Async::Kill(std::string_view id) {
    if (id.empty()) LogV2::LogWarning("Kill Error - id should not be null or empty");
    else std::erase_if(Api().queue_, [id](const Handle& call) { return call->id == id; });
}
void Async::KillGroup(std::string_view group) {
    // An empty group matches every call that was given none.
    std::erase_if(Api().queue_, [group](const Handle& call) { return call->group == group; });
}
Async::Handle Async::GetById(std::string_view id) {
    if (id.empty()) {
        LogV2::LogWarning("GetById Error - id should not be null or empty");
        return nullptr;
    }
    const auto found = std::ranges::find_if(Api().queue_, [id](const Handle& call) { return call->id == id; });
    return found == Api().queue_.end() ? nullptr : *found;
}

// Of calls due in the same frame the newest comes first.
void Async::Process() {
    realTime_ = engine::TheClock().Real();
    // A copy, because the calls may add or kill others while they run. It also keeps a call alive
    // that kills itself, and leaves those added now for the next frame.
    const std::vector<Handle> calls = queue_;
    for (auto call = calls.rbegin(); call != calls.rend(); ++call) {
        if ((*call)->time > realTime_) continue;
        if (std::ranges::find(queue_, *call) == queue_.end()) continue;  // killed meanwhile
        if (!(*call)->IsAlive()) std::erase(queue_, *call);
        else Run(**call);
    }
}

// A failure ends only the call that failed.
void Async::Run(AsyncCallback& call) {
    try {
        if (call.waitFunc && !call.waitFunc()) {
            // Counted over all waiting calls together: the 101st vain check warns, and names only
            // the call that was asked just then.
            if (++unsatisfied_ > kChecksPerWarning) {
                unsatisfied_ = 0;
                LogV2::LogWarning("Waiting : " + call.id);
            }
            // Neither count nor time has changed, so the call is asked again next frame.
            return;
        }
        // Once true, the condition is not asked again for the repeats.
        call.waitFunc = nullptr;
        // Counted and dated before the callback runs, so that what the callback sets through
        // Repeat or Delay is kept. A count of 2 gives three runs and ends at -1, which IsAlive
        // takes as finished.
        --call.repeatCount;
        // With a delay of 1, a call due at 10 that runs at 10.4 is next due at 11 with speedUp,
        // and at 11.4 without.
        call.time = (call.speedUp ? call.time : realTime_) + call.repeatDelay;
        if (call.callback) call.callback();
    } catch (const std::exception& e) {
        call.Stop();
        LogV2::LogError("dev", "a delayed call failed: " + std::string(e.what()), true);
    }
}

Async::AsyncCallback& Async::AsyncCallback::SetId(std::string newId) {
    // Leaves this call out, as it would otherwise drop from the queue when given the id it already
    // has.
    std::erase_if(Api().queue_, [&](const Handle& call) { return call.get() != this && call->id == newId; });
    id = std::move(newId);
    return *this;
}
Async::AsyncCallback& Async::AsyncCallback::Delay(float delay, bool fromNow) {
    time = (fromNow ? Api().realTime_ : time) + delay;
    return *this;
}
Async::AsyncCallback& Async::AsyncCallback::Repeat(int count, std::optional<float> interval) {
    repeatCount = count;
    if (interval) repeatDelay = *interval;
    return *this;
}

}  // namespace game
