#pragma once
#include "game/kit/container/ContainerBuilder.h"
#include "game/kit/signals/Subscription.h"

namespace game {

class InGameReplaySegmentController;
class SignalBus;
struct ReplaySignal;

// Has a say in whether a lost song may be begun anew at once.
class IInGameReplayCondition {
public:
    virtual ~IInGameReplayCondition() = default;
    virtual bool CanShowReplay() const = 0;
};

// Allows it a few times in a visit to the play scene, and only while the player is not far into the song.
class BaseReplayCondition final : public IInGameReplayCondition, public IStartable {
public:
    explicit BaseReplayCondition(SignalBus* signalBus) : signalBus_(signalBus) {}
    void Start() override;
    void Dispose() const { subscription_.Dispose(); }
    bool CanShowReplay() const override;

private:
    void OnReplay(const ReplaySignal&) { ++count_; }

    SignalBus* signalBus_;
    Subscription subscription_;
    int count_ = 0;
};

// Allows it only to players who would rather play again than watch a video.
class SegmentReplayCondition final : public IInGameReplayCondition {
public:
    explicit SegmentReplayCondition(InGameReplaySegmentController* controller) : controller_(controller) {}
    bool CanShowReplay() const override;

private:
    InGameReplaySegmentController* controller_;
};

}  // namespace game
