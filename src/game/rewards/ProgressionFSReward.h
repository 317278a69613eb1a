#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"

namespace engine {
class Animator;
class CanvasGroup;
class Image;
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace game {

class SongCardList;
class VisualState;

// An overlay that counts an interstitial toward the ladder of chests (SongRewardManager), shows it, and may open the
// chest that was reached (templates/rewards/AdLadder).
class ProgressionFSReward : public engine::Component {
public:
    // How far the next chest is.
    struct Gauge {
        engine::Ref<engine::ProgressBar> bar;
        engine::Ref<engine::Label> text;
        engine::Ref<engine::Image> chest;
        DESCRIBED(Gauge, bar, text, chest)
    };

    engine::Ref<engine::Entity> cvsRewardSong;
    engine::Ref<VisualState> state;  // progress, chest, songs
    engine::Ref<engine::Animator> chestAnimator;
    engine::Ref<engine::CanvasGroup> songListCanvasGroup;
    engine::Ref<SongCardList> loopList;
    Gauge center, bottom;
    std::vector<engine::Ref<engine::Sprite>> chestImages;  // by step

    // Without `isProgressionFlow` it only opens a chest that is owed; without `rewardable` it opens none.
    void ShowProgressionFS(bool isProgressionFlow, engine::Delegate<void()> Completed, bool rewardable,
                           const std::string& screenName, const std::string& placement);
    void OnClaimBtnClicked();
    DESCRIBED(ProgressionFSReward, cvsRewardSong, state, chestAnimator, songListCanvasGroup, loopList, center, bottom,
              chestImages, OnClaimBtnClicked)

private:
    engine::Routine CountAndShowAd(bool rewardable);
    engine::Routine OpenOwedChest();
    // Answers how much of the bar one ad fills.
    float ShowGauge(const Gauge& gauge, int count, const std::vector<int>& fs, int step) const;
    void Complete();

    engine::Delegate<void()> completed_;
    std::string placement_;
};

}  // namespace game
