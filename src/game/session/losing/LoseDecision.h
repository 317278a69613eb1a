#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Task.h"
#include "game/kit/container/Injected.h"

namespace game {

class ReviveTile;
class SignalBus;
template <class T>
class GameplayProcessHandler;
struct OnLoseContext;
struct OnLoseProcessContext;
struct ShowReviveAdsPopupSignal;
struct TriggerOldReviveVisualSignal;

// Decides for the play scene whether a lost play may go on, and has the player asked. Where the continue popup asks, it
// opens that, lays the revive tile on the field, and acts on the answer.
class LoseDecision : public engine::Component, public Injected<LoseDecision> {
public:
    engine::Ref<engine::Entity> reviveParent;  // holds these two:
    engine::Ref<ReviveTile> reviveTile;
    engine::Ref<engine::Entity> tileBG;
    std::vector<engine::Ref<engine::Entity>> hidden;  // they make room for the words of any offer

    void Construct(SignalBus* signalBus, GameplayProcessHandler<OnLoseProcessContext>* onLoseHandler) {
        signalBus_ = signalBus;
        onLoseHandler_ = onLoseHandler;
    }
    static bool CanContinue();

    // For an advertisement between the loss and the offer, and for a package of revives. No flow uses them yet.
    bool IsSongFailAdDue() const;    // the play began long enough ago
    void OnFullScreenAdCompleted();  // opens the continue popup again, which is no new impression
    static bool IsExtraRevivePackageDue();

    DESCRIBED(LoseDecision, reviveParent, reviveTile, tileBG, hidden)

private:
    void OnCreated() override;
    void OnDestroyed() override;
    void ProgressWhenGameLose(const OnLoseContext& context);
    void OnShowReviveAdsPopup(const ShowReviveAdsPopupSignal&) { MakeRoom(); }
    void OnTriggerOldReviveVisual(const TriggerOldReviveVisualSignal&) { ProcessReviveOldVisual(); }
    void ProcessReviveOldVisual();
    engine::Task<> OpenContinuePopup();
    bool UpdateReviveTile() const;  // false when there is no place for it
    void OnCallBackWhenContinueGame(bool isContinue);
    void BeginAgain();
    void PutReviveTileAway() const;
    void OnGameStart(int round);
    void OnGameResumed();
    void MakeRoom();
    void PutBack();

    SignalBus* signalBus_ = nullptr;
    GameplayProcessHandler<OnLoseProcessContext>* onLoseHandler_ = nullptr;
    std::optional<double> startedAt_;                   // of the play's first round, in unscaled seconds
    std::vector<engine::Ref<engine::Entity>> putAway_;  // those of `hidden` that were seen
};

}  // namespace game
