#include "game/liveops/milestones/MilestoneRewardBannerItem.h"

#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/milestones/MilestoneRewardPopup.h"
#include "game/liveops/milestones/MilestoneRewardService.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/views/SV_Root.h"

namespace game {

using engine::Format;
using LocalizationData::Get;

void MilestoneRewardBannerItem::Construct(SignalBus& signalBus, MilestoneRewardModel* model,
                                          MilestoneRewardService* service) {
    _signalBus = &signalBus;
    _model = model;
    _service = service;
}

void MilestoneRewardBannerItem::OnCreated() {
    EventBannerItem::OnCreated();
    for (const auto& button : {_goButton, _claimButton}) {
        if (button) button->clicked += {this, &MilestoneRewardBannerItem::OnClick};
    }
}

void MilestoneRewardBannerItem::OnEnabled() {
    if (!_model) return;
    signals_.Add(
        _signalBus->Subscribe<MilestoneRewardStateChangedSignal>({this, &MilestoneRewardBannerItem::OnStateChanged}));
    messages_.Add(MessageBusType::LanguageChanged, {*this, [this](const Message&) { RefreshFromModel(); }});
    RefreshFromModel();
}

void MilestoneRewardBannerItem::OnDisabled() {
    messages_.Clear();
    tick_.End();
    signals_.Dispose();
}

void MilestoneRewardBannerItem::OnButtonClicked() {
    if (!_model || !_service) return;
    _signalBus->Fire(MilestoneRewardBannerClickSignal{std::to_string(_model->GetSessionId())});
    SV_Root::Instance().LoadPopup(PopupID::MilestoneRewardPopup,
                                  MilestoneRewardPopupContext(*_signalBus, *_model, *_service));
}

void MilestoneRewardBannerItem::OnStateChanged(const MilestoneRewardStateChangedSignal& signal) {
    _currentState = signal.BannerState;
    _progressType = signal.ProgressType;
    _currentProgress = signal.CurrentProgress;
    _nextMilestoneRequired = signal.NextMilestoneRequired;
    _nextResetTimeUtc = signal.NextResetTimeUtc;
    RefreshUI();
}

void MilestoneRewardBannerItem::RefreshFromModel() {
    const MilestoneRewardRemoteConfig& config = Singleton::FeatureConfig().MilestoneRewardConfig.Config();
    if (!_model) return;
    const MilestoneLadder ladder = MilestoneRewardModel::LadderOf(config, _model->MilestoneStates);
    if (ladder.empty()) return;
    _progressType = config.ProgressType;
    _currentProgress = _model->CurrentProgress;
    _currentState = MilestoneRewardModel::CalculateBannerState(_model->StatesOf(ladder));
    _nextMilestoneRequired = _model->GetNextMilestoneRequired(ladder);
    _nextResetTimeUtc = MilestoneRewardModel::GetNextResetTimeUtc();
    RefreshUI();
}

// ---------------------------------------------------------------- its three faces
void MilestoneRewardBannerItem::RefreshUI() {
    using enum MilestoneRewardBannerState;
    tick_.End();
    const auto show = [](const engine::Ref<engine::Entity>& part, bool on) {
        if (part) part->SetActive(on);
    };
    show(_nextRewardState, _currentState == NextReward);
    show(_rewardAvailableState, _currentState == RewardAvailable);
    show(_allClearedState, _currentState == AllRewardsCleared);
    if (_currentState == AllRewardsCleared) {
        UpdateResetCountdown();
        tick_ = Start(Tick(60, &MilestoneRewardBannerItem::UpdateResetCountdown));
    } else if (_currentState == NextReward) {
        const bool isTime = _progressType == MilestoneRewardProgressType::Time;
        show(_clockIcon, isTime);
        if (_titleText) _titleText->SetText(Get(isTime ? "milestones.next_reward" : "milestones.play_any"));
        if (isTime) {
            UpdateTimeProgress();
            tick_ = Start(Tick(1, &MilestoneRewardBannerItem::UpdateTimeProgress));
            return;
        }
        if (_progressText) _progressText->SetText(Format("{0}/{1}", _currentProgress, _nextMilestoneRequired));
        if (_progressBar)
            _progressBar->Set(static_cast<float>(_currentProgress) /
                              static_cast<float>(std::max(_nextMilestoneRequired, 1)));
    }
}

void MilestoneRewardBannerItem::UpdateTimeProgress() const {
    const int total = _service ? _service->GetTotalOnlineSeconds() : 0;
    const int left = std::max(_nextMilestoneRequired - total, 0);
    if (_progressBar)
        _progressBar->Set(static_cast<float>(total) / static_cast<float>(std::max(_nextMilestoneRequired, 1)));
    if (_progressText)
        _progressText->SetText(left < 60 ? Format(Get("milestones.seconds_left"), left)
                                         : Format(Get("milestones.minutes_left"), left / 60, left % 60));
}

void MilestoneRewardBannerItem::UpdateResetCountdown() const {
    if (_countdownText) _countdownText->SetText(CountdownTo(_nextResetTimeUtc));
}

std::string MilestoneRewardBannerItem::CountdownTo(engine::DateTime reset) {
    const engine::TimeSpan left = reset - MilestoneRewardService::CurrentNetworkTime();
    return left.ticks <= 0 ? Get("milestones.refreshing")
                           : Format(Get("milestones.refresh_in"), static_cast<int>(left.TotalHours()), left.Minutes());
}

engine::Routine MilestoneRewardBannerItem::Tick(double seconds, void (MilestoneRewardBannerItem::*update)() const) {
    while (true) {
        co_await engine::Seconds(seconds);
        (this->*update)();
    }
}

}  // namespace game
