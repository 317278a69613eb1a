#pragma once
#include "engine/base/Prelude.h"

namespace game {

class ContainerBuilder;
class SignalBus;
struct ReplaySignal;

// Has a say in whether a lost song may be begun anew at once.
class IInGameReplayCondition {
public:
    virtual ~IInGameReplayCondition() = default;
    virtual bool CanShowReplay() const = 0;
};
void InstallInGameReplay(ContainerBuilder& builder);  // if the feature is on

// Some times in a visit to the play scene, and only to those who are not far into the song.
class BaseReplayCondition final : public IInGameReplayCondition {
public:
    explicit BaseReplayCondition(SignalBus& signals);
    bool CanShowReplay() const override;

private:
    void OnReplay(const ReplaySignal&) { ++count_; }
    int count_ = 0;
};

}  // namespace game
