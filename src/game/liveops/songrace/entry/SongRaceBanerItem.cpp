#include "engine/ui/Label.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SignalBus.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/liveops/events/EventBannerItem.h"
#include "game/liveops/songrace/ISongRaceManager.h"
#include "game/liveops/songrace/SongRaceAnalytics.h"
#include "game/liveops/songrace/SongRaceService.h"
#include "game/liveops/songrace/SongRaceSignals.h"
#include "game/liveops/songrace/field/RaceClock.h"
#include "game/ui/states/VisualState.h"

namespace game {

// The race's page among the event banners of home.
class SongRaceBanerItem : public EventBannerItem, public Injected<SongRaceBanerItem> {
public:
    static constexpr float CLICK_COOLDOWN = 0.5f;  // seconds
    static constexpr int STATE_PROGRESS = 0, STATE_WAIT_CLAIM = 1, STATE_COOLDOWN = 2, STATE_READY = 3;

    engine::Ref<VisualState> _visualState;
    engine::Ref<engine::ProgressBar> _progressBar;
    engine::Ref<engine::Label> _progressText, _timeText;
    float _progressAnimDuration = 0.5f;

    void Construct(ISongRaceManager* songRaceManager, SongRaceService* songRaceService, SignalBus* signalBus) {
        manager_ = songRaceManager;
        service_ = songRaceService;
        signalBus_ = signalBus;
        analytics_ = SongRaceAnalytics(songRaceManager);
    }
    void Refresh() {
        UpdateProgress();
        UpdateState();
    }
    void OnButtonClicked() override {
        const double now = engine::TheClock().Real();
        if (!service_ || now - lastClickTime_ < CLICK_COOLDOWN) return;
        lastClickTime_ = now;
        service_->EnterRace();
    }
    bool HasPrize() const override { return manager_ && State() == STATE_WAIT_CLAIM; }
    DESCRIBED(SongRaceBanerItem, _visualState, _progressBar, _progressText, _timeText, _progressAnimDuration,
              OnButtonClicked)

private:
    void OnCreated() override {
        EventBannerItem::OnCreated();
        if (!service_) return;
        const auto refresh = [this](const auto&) { Refresh(); };
        signals_.Add(signalBus_->Subscribe<SongRaceStartEvent>({*this, refresh}))
            .Add(signalBus_->Subscribe<SongRaceEndEvent>({*this, refresh}))
            .Add(signalBus_->Subscribe<SongRaceRefreshSongListEvent>({*this, refresh}))
            .Add(signalBus_->Subscribe<SongRaceReceiveRewardEvent>({*this, refresh}))
            .Add(signalBus_->Subscribe<SongRaceCoolDownCompleteEvent>({*this, refresh}));
        analytics_.LogRaceBannerShow();
    }
    void OnEnabled() override {
        if (!service_) return;
        Refresh();
        Start(CountDown());
    }
    void OnDestroyed() override { signals_.Dispose(); }

    engine::Routine CountDown() {
        for (;;) {
            if (_timeText)
                _timeText->text =
                    RaceClock(manager_->IsEventStarted() ? manager_->GetRemainingEventTime() : engine::TimeSpan());
            co_await engine::Seconds(1);
        }
    }

    void UpdateProgress() {
        const int stars = manager_->GetAccumulatedStars(), goal = manager_->GetTotalStarsRequired();
        if (_progressText) _progressText->text = std::to_string(stars) + "/" + std::to_string(goal);
        if (!_progressBar) return;
        const float part = goal < 1 ? 0 : std::min(static_cast<float>(stars) / static_cast<float>(goal), 1.0f);
        slide_.Kill();
        if (_progressAnimDuration > 0)
            slide_ = _progressBar->SlideTo(part, _progressAnimDuration).SetEase(engine::Ease::OutCubic);
        else _progressBar->Set(part);
    }
    void UpdateState() {
        if (_visualState) _visualState->SetState(State());
    }
    int State() const {
        return manager_->IsEventStarted()  ? STATE_PROGRESS
               : manager_->IsDuringEvent() ? STATE_WAIT_CLAIM
               : manager_->IsEnabled()     ? STATE_READY
                                           : STATE_COOLDOWN;
    }

    ISongRaceManager* manager_ = nullptr;
    SongRaceService* service_ = nullptr;
    SignalBus* signalBus_ = nullptr;
    SongRaceAnalytics analytics_;
    SubscriptionBag signals_;
    engine::Tween slide_;
    double lastClickTime_ = -1;
};

}  // namespace game
