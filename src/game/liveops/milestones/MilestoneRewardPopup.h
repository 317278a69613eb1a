#pragma once
#include "engine/motion/Tween.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/liveops/milestones/MilestoneRewardSignals.h"
#include "game/ui/views/SVView.h"

namespace engine {
class Image;
class Label;
class ProgressBar;
class RectBox;
}  // namespace engine

namespace game {

class MilestoneRewardService;
class MilestoneRewardTierItem;
class MilestoneRewardUIConfig;
class ScrollerController;
class SignalBus;
struct MilestoneRewardMilestoneCellData;

// What the popup is opened with.
class MilestoneRewardPopupContext {
public:
    MilestoneRewardPopupContext(game::SignalBus& bus, MilestoneRewardModel& model, MilestoneRewardService& service)
        : SignalBus(&bus), Model(&model), Service(&service) {}
    game::SignalBus* SignalBus;
    MilestoneRewardModel* Model;
    MilestoneRewardService* Service;
};

// The lanterns of the day with their rewards. Those that can be claimed are open; it closes by itself when all are
// taken.
class MilestoneRewardPopup : public SVView {
public:
    engine::Ref<engine::ProgressBar> _progressBar;
    engine::Ref<engine::Label> _progressText, _guideText;
    engine::Ref<ScrollerController> _scrollerController;
    engine::Ref<MilestoneRewardTierItem> _lastMilestoneItem;  // below the list
    engine::Ref<engine::Image> _titleImage;
    engine::Ref<engine::RectBox> _frame;
    engine::Ref<MilestoneRewardUIConfig> _uiConfig;

    void OnSet(const engine::Any& data) override;
    void OnEnableFS() override;
    void OnKeyBack() override { ClosePopup(); }
    void ClosePopup() { OnClose(); }
    DESCRIBED(MilestoneRewardPopup, _progressBar, _progressText, _guideText, _scrollerController, _lastMilestoneItem,
              _titleImage, _frame, _uiConfig, ClosePopup)

private:
    using Cell = std::shared_ptr<MilestoneRewardMilestoneCellData>;

    void OnDisabled() override;
    void OnStateChanged(const MilestoneRewardStateChangedSignal& signal);
    void InitializeUI();
    void UpdateProgressBar();
    void UpdateProgressText(int progress);
    engine::Routine Tick();
    void UpdateMilestoneItems(bool snap);
    void FitFrame();
    void ShowExpansion(const Cell& cell, float part) const;
    engine::Routine ScrollToTargetMilestone();
    engine::Routine AutoCloseAfterDelay();
    MilestoneState StateOf(int id) const;
    float SizeDifference() const;

    SignalBus* _signalBus = nullptr;
    MilestoneRewardModel* _model = nullptr;
    MilestoneRewardService* _service = nullptr;
    MilestoneRewardMilestoneConfig _lastMilestoneConfig;
    MilestoneRewardProgressType _progressType{};
    int _currentProgress = 0, _maxRequired = 0;
    float frameHeight_ = 0;  // with all its room
    MilestoneStateMap _milestoneStates;
    std::vector<Cell> _cellDataList;
    engine::Started tick_, closing_;
    engine::Tween expansion_;
    SubscriptionBag signals_;
};

}  // namespace game
