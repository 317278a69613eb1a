#pragma once
// What may follow a lost round, the first that applies: a free second try for beginners, a free one at a new kind of
// tile, an offer to come back, and the end of the play.
#include "game/session/losing/GameplayProcess.h"
#include "game/session/losing/OnLoseProcessContext.h"

namespace game {

class ContainerBuilder;
class GamePlayCore;
class SignalBus;
enum class MusicTut : int;
struct AdsEvent;
struct Message;
template <class Tutorial>
class ITutorialManager;

using OnLoseProcess = GameplayProcess<OnLoseProcessContext>;
using GameplayOnLoseProcessHandler = GameplayProcessHandler<OnLoseProcessContext>;
void InstallOnLoseProcesses(ContainerBuilder& builder);

// Brings the player back into a lost play. Without a rewind it waits for a tap on the lowest tile.
void Revive(SignalBus* signals, bool rewinds);

class GameplayTutorialReviveProcess final : public OnLoseProcess {
public:
    explicit GameplayTutorialReviveProcess(SignalBus* signals) : OnLoseProcess(100), signals_(signals) {}
    void Execute(const OnLoseProcessContext& context) override;

private:
    SignalBus* signals_;
};

class GameplayMechanicReviveProcess final : public OnLoseProcess {
public:
    explicit GameplayMechanicReviveProcess(ITutorialManager<MusicTut>* tutorials)
        : OnLoseProcess(10), tutorials_(tutorials) {}
    void Execute(const OnLoseProcessContext& context) override;

private:
    ITutorialManager<MusicTut>* tutorials_;
};

// Offers to go on for a video. Only the first answer to an offer counts, and a video that brings no reward is a no.
class GameplayReviveProcess final : public OnLoseProcess {
public:
    explicit GameplayReviveProcess(SignalBus* signals) : OnLoseProcess(-100), signals_(signals) {}
    ~GameplayReviveProcess() override { StopWaiting(); }
    void Execute(const OnLoseProcessContext& context) override;

private:
    void OnReviveAds();
    void OnNotRevive();
    void OnRewarded(const Message& message);
    void OnClosed(const Message& message);
    void OnAdsEvent(const AdsEvent& event);
    void StopWaiting();
    void Grant();

    SignalBus* signals_;
    bool isOpen_ = false;     // the offer has no answer yet
    bool isWaiting_ = false;  // for the video
};

class GameplayEndProcess final : public OnLoseProcess {
public:
    GameplayEndProcess() : OnLoseProcess(std::numeric_limits<int>::min()) {}
    void Execute(const OnLoseProcessContext& context) override;
};

}  // namespace game
