#pragma once
#include "game/ads/progress/AdSongProgress.h"
#include "game/ui/views/SVView.h"

namespace game {

class AdMilestone;
class InterstitialAdsRewardChest;
class ResultSceneController;
class VisualState;

// Counts one watched interstitial each time it opens, and shows a chest with a song once there are enough. Its data is
// the result screen when that has opened it.
class FSProgressionPopup : public SVView {
public:
    static bool IsCurrentlyShowing();
    static engine::Event<>& OnClosed();  // once for each opening

    std::vector<engine::Ref<AdMilestone>> _adMilestones;
    engine::Ref<InterstitialAdsRewardChest> _rewardChest;
    engine::Ref<VisualState> _visualState;
    bool _enableAutoContinue = true;
    float _autoContinueDelay = 3, _closeDelayAfterClaim = 1;

    void OnSet(const engine::Any& data) override;
    void OnKeyBack() override;
    void OnContinueButtonClicked();
    void ClosePopup(bool announceEvent);
    DESCRIBED(FSProgressionPopup, _adMilestones, _rewardChest, _visualState, _enableAutoContinue, _autoContinueDelay,
              _closeDelayAfterClaim, OnContinueButtonClicked)

private:
    enum { REWARD_IN_PROGRESS_VISUAL_STATE, REWARD_AVAILABLE_VISUAL_STATE };

    void OnFirstFrame() override;
    void OnDisabled() override;
    engine::Routine Process();
    void ShowMarks(int watched, int watchedBefore) const;
    engine::Routine OnRewardClaimed();

    AdSongProgress progress_;
    engine::Ref<ResultSceneController> resultScene_;
    engine::Started processing_;
    std::string cachedSongPlayType_;
    bool isOpen_ = false;
};

}  // namespace game
