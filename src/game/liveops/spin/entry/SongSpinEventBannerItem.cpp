#include "engine/ui/Label.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SignalBus.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/liveops/events/EventBannerItem.h"
#include "game/liveops/spin/SongSpinService.h"
#include "game/liveops/spin/SongSpinSignals.h"
#include "game/liveops/spin/entry/CooldownText.h"
#include "game/ui/states/VisualState.h"

namespace game {

// The jukebox's banner on home: locked, ready, or with the time until it is.
class SongSpinEventBannerItem : public EventBannerItem, public Injected<SongSpinEventBannerItem> {
public:
    engine::Ref<engine::Label> _cooldownTimeText;
    engine::Ref<VisualState> _visualState;  // by SongSpinState

    void Construct(SongSpinService* songSpinService, SignalBus& signalBus) {
        _songSpinService = songSpinService;  // none while the feature is away: a script may show the banner alone
        _signalBus = &signalBus;
    }
    void OnButtonClicked() override {
        if (_songSpinService) _songSpinService->EnterSongSpinEvent(false, true);
    }
    DESCRIBED(SongSpinEventBannerItem, _cooldownTimeText, _visualState, OnButtonClicked)

private:
    void OnCreated() override {
        EventBannerItem::OnCreated();
        if (!_songSpinService) return;
        _songSpinService->OnDataUpdated() += {this, &SongSpinEventBannerItem::UpdateState};
        signals_.Add(_signalBus->Subscribe<TimerUpdatedSignal>({this, &SongSpinEventBannerItem::UpdateTimer}));
        UpdateState();
    }
    void OnDestroyed() override { signals_.Dispose(); }
    void UpdateState() { _visualState->SetState(static_cast<int>(_songSpinService->State().CurrentState())); }
    void UpdateTimer(const TimerUpdatedSignal& signal) {
        _cooldownTimeText->SetText(FormatCooldownTime(signal.RemainingTime, "00h 00m"));
    }

    SongSpinService* _songSpinService = nullptr;
    SignalBus* _signalBus = nullptr;
    SubscriptionBag signals_;
};

}  // namespace game
