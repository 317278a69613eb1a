#include "game/liveops/milestones/MilestoneRewardPopup.h"

#include "engine/base/text/Format.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/milestones/MilestoneRewardBannerItem.h"
#include "game/liveops/milestones/MilestoneRewardService.h"
#include "game/liveops/milestones/MilestoneRewardTierItem.h"
#include "game/liveops/milestones/MilestoneRewardUIConfig.h"
#include "game/songlists/list/ScrollerController.h"
#include "game/ui/LocalizationData.h"

namespace game {

namespace {

constexpr double kOpens = 0.2, kClosesAfter = 0.5;  // seconds

std::string CountedTime(int seconds) {
    if (seconds < 3600)
        return engine::Format(LocalizationData::Get("milestones.minutes_left"), seconds / 60, seconds % 60);
    return engine::Format(LocalizationData::Get("milestones.hours_left"), seconds / 3600, seconds / 60 % 60,
                          seconds % 60);
}

}  // namespace

void MilestoneRewardPopup::OnSet(const engine::Any& data) {
    const auto* context = data.Find<MilestoneRewardPopupContext>();
    if (!context) return;
    _signalBus = context->SignalBus;
    _model = context->Model;
    _service = context->Service;
    InitializeUI();
}

void MilestoneRewardPopup::OnEnableFS() {
    SVView::OnEnableFS();
    if (!_signalBus) return;
    signals_.Add(
        _signalBus->Subscribe<MilestoneRewardStateChangedSignal>({this, &MilestoneRewardPopup::OnStateChanged}));
    if (_progressType == MilestoneRewardProgressType::Time) tick_ = Start(Tick());
}

void MilestoneRewardPopup::OnDisabled() {
    tick_.End();
    signals_.Dispose();
    expansion_.Kill(true);
}

void MilestoneRewardPopup::OnStateChanged(const MilestoneRewardStateChangedSignal& signal) {
    _currentProgress = signal.CurrentProgress;
    _maxRequired = signal.MaxRequired;
    _milestoneStates = signal.MilestoneStates;
    UpdateProgressBar();
    UpdateMilestoneItems(false);
    if (signal.BannerState == MilestoneRewardBannerState::AllRewardsCleared) Start(AutoCloseAfterDelay());
}

void MilestoneRewardPopup::InitializeUI() {
    const MilestoneRewardRemoteConfig& config = Singleton::FeatureConfig().MilestoneRewardConfig.Config();
    const MilestoneLadder ladder = MilestoneRewardModel::LadderOf(config, _model->MilestoneStates);
    if (ladder.empty()) return;
    _progressType = config.ProgressType;
    _currentProgress = _model->CurrentProgress;
    _milestoneStates = _model->StatesOf(ladder);
    _maxRequired = MilestoneRewardModel::GetMaxRequired(ladder);
    _lastMilestoneConfig = ladder.back();

    _cellDataList.clear();
    for (auto milestone = ladder.begin(); milestone + 1 != ladder.end(); ++milestone) {
        const Cell& cell = _cellDataList.emplace_back(std::make_shared<MilestoneRewardMilestoneCellData>());
        cell->Config = *milestone;
        cell->State = StateOf(milestone->Milestone);
        cell->SignalBus = _signalBus;
        cell->ProgressType = _progressType;
        cell->UiConfig = _uiConfig;
    }
    if (_scrollerController) {
        if (_cellDataList.empty()) _scrollerController->Clear();
        else _scrollerController->SetData(CellList(_cellDataList.begin(), _cellDataList.end()), false);
    }
    if (_lastMilestoneItem)
        _lastMilestoneItem->Initialize(_lastMilestoneConfig, static_cast<int>(ladder.size()) - 1, _signalBus,
                                       _progressType, _uiConfig, true);

    const bool isTime = _progressType == MilestoneRewardProgressType::Time;
    if (_uiConfig) {
        const auto title = isTime ? _uiConfig->TitleTimeReward() : _uiConfig->TitlePlayReward();
        if (_titleImage && title) _titleImage->sprite = title;
        const std::string& guide = isTime ? _uiConfig->GuideTextTime() : _uiConfig->GuideTextSong();
        if (_guideText) _guideText->SetText(LocalizationData::Get(guide, guide));
    }
    UpdateProgressBar();
    UpdateMilestoneItems(true);
    StartStep(ScrollToTargetMilestone());
}

// ---------------------------------------------------------------- progress
void MilestoneRewardPopup::UpdateProgressBar() {
    const bool isTime = _progressType == MilestoneRewardProgressType::Time;
    const int progress = isTime && _service ? _service->GetTotalOnlineSeconds() : _currentProgress;
    if (_progressBar) _progressBar->Set(static_cast<float>(progress) / static_cast<float>(std::max(_maxRequired, 1)));
    UpdateProgressText(progress);
}

void MilestoneRewardPopup::UpdateProgressText(int progress) {
    if (!_progressText) return;
    _progressText->Owner().SetActive(true);
    if (MilestoneRewardModel::CalculateBannerState(_milestoneStates) == MilestoneRewardBannerState::AllRewardsCleared) {
        _progressText->SetText(LocalizationData::Get("milestones.all_cleared"));
        if (_guideText)
            _guideText->SetText(MilestoneRewardBannerItem::CountdownTo(MilestoneRewardModel::GetNextResetTimeUtc()));
        return tick_.End();
    }
    const bool isTime = _progressType == MilestoneRewardProgressType::Time;
    _progressText->SetText(isTime ? LocalizationData::Fill("milestones.online", {{"{0}", CountedTime(progress)}})
                                  : LocalizationData::Fill("milestones.songs_played", {{"{0}", progress}}));
}

engine::Routine MilestoneRewardPopup::Tick() {
    while (true) {
        co_await engine::Seconds(1);
        UpdateProgressBar();
    }
}

// ---------------------------------------------------------------- lanterns
MilestoneState MilestoneRewardPopup::StateOf(int id) const {
    const auto found = _milestoneStates.find(id);
    return found == _milestoneStates.end() ? MilestoneState::Lock : found->second;
}

float MilestoneRewardPopup::SizeDifference() const {
    const CellItemInfo* info =
        _scrollerController ? _scrollerController->GetCellInfo(TypeCell::MilestoneRewardTier) : nullptr;
    return info ? info->sizeDifference : 0;
}

// Those that can be claimed are open, all others shut.
void MilestoneRewardPopup::UpdateMilestoneItems(bool snap) {
    std::vector<Cell> expanding, collapsing;
    for (const Cell& cell : _cellDataList) {
        cell->State = StateOf(cell->Config.Milestone);
        const bool opens = cell->State == MilestoneState::CanClaim;
        if (opens == cell->IsExpanded) continue;
        cell->SizeDifference = SizeDifference();
        (opens ? expanding : collapsing).push_back(cell);
    }
    if (_scrollerController && !(expanding.empty() && collapsing.empty())) {
        expansion_.Kill(true);
        const auto show = [this, expanding, collapsing](const float& part) {
            for (const Cell& cell : expanding) ShowExpansion(cell, part);
            for (const Cell& cell : collapsing) ShowExpansion(cell, 1 - part);
        };
        for (const Cell& cell : expanding) cell->IsExpanded = true;
        for (const Cell& cell : collapsing) cell->IsExpanded = false;
        if (snap || !Active()) {
            _scrollerController->List().Reload(engine::ListPlace::Keep);
        } else {
            expansion_ = engine::TweenOf<float>(
                             *this, [] { return 0.0f; }, show, 1, kOpens)
                             .SetEase(engine::Ease::Linear)
                             .SetUnscaled();
        }
    }
    for (int i = 0; i < std::ssize(_cellDataList); ++i) {
        if (auto* tier =
                dynamic_cast<MilestoneRewardTierItem*>(_scrollerController ? _scrollerController->CellAt(i) : nullptr))
            tier->UpdateState(_cellDataList[i]->State, false);
    }
    if (_lastMilestoneItem) _lastMilestoneItem->UpdateState(StateOf(_lastMilestoneConfig.Milestone), snap);
    FitFrame();
}

// The frame has room for four rows, one of them open, and the last lantern. A shorter ladder takes less.
void MilestoneRewardPopup::FitFrame() {
    constexpr int kRows = 4;
    const CellItemInfo* row =
        _scrollerController ? _scrollerController->GetCellInfo(TypeCell::MilestoneRewardTier) : nullptr;
    if (!_frame || !_lastMilestoneItem || !row) return;
    const float room =
        kRows * row->collapsedSize + row->sizeDifference + _lastMilestoneItem->HeightOfLast(MilestoneState::Lock);
    float taken = _lastMilestoneItem->HeightOfLast(StateOf(_lastMilestoneConfig.Milestone));
    for (const Cell& cell : _cellDataList) taken += row->collapsedSize + (cell->IsExpanded ? row->sizeDifference : 0);
    if (frameHeight_ == 0) frameHeight_ = _frame->Height();
    _frame->SetHeight(frameHeight_ - std::max(room - taken, 0.0f));
}

void MilestoneRewardPopup::ShowExpansion(const Cell& cell, float part) const {
    const auto index = std::ranges::find(_cellDataList, cell) - _cellDataList.begin();
    _scrollerController->List().SetSizeOf(static_cast<int>(index), cell->CollapsedSize() + SizeDifference() * part);
}

engine::Routine MilestoneRewardPopup::ScrollToTargetMilestone() {
    using enum MilestoneState;
    co_await engine::NextFrame();
    if (!_scrollerController) co_return;
    for (const MilestoneState wanted : {CanClaim, Lock}) {
        const auto target =
            std::ranges::find_if(_cellDataList, [wanted](const Cell& cell) { return cell->State == wanted; });
        if (target == _cellDataList.end()) continue;
        _scrollerController->List().JumpTo(static_cast<int>(target - _cellDataList.begin()),
                                           {.inView = 0.3f, .inCell = 0, .withGap = true});
        co_return;
    }
}

engine::Routine MilestoneRewardPopup::AutoCloseAfterDelay() {
    co_await engine::Seconds(kClosesAfter);
    ClosePopup();
}

}  // namespace game
