#pragma once
#include "game/kit/signals/SubscriptionBag.h"

namespace game {

class InGameReplayAnalytic;
class SignalBus;
struct SongResultProcessedSignal;
struct SongResultReplaySignal;

// Counts, wherever results are shown, how often the player does without a video and plays a song again. One revive by
// video wipes both out.
class InGameReplaySegmentController {
public:
    InGameReplaySegmentController(SignalBus* signalBus, InGameReplayAnalytic& analytic);
    void Dispose() { subscriptions_.Dispose(); }
    bool IsInSegment() const;

private:
    struct Habit;
    void OnSongResultProcessed(const SongResultProcessedSignal& signal) const;
    void OnSongResultReplay(const SongResultReplaySignal&) const;
    void Count(const Habit& habit) const;
    static const Habit kNoRevive, kReplays;

    InGameReplayAnalytic& analytic_;
    SubscriptionBag subscriptions_;
};

}  // namespace game
