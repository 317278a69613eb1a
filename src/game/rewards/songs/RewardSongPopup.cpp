/*
 * Leads the player through three pages: a box, an introduction and the list of songs. OnSet
 * fetches the songs and shows the box, OpenBox moves on to the introduction by time, and the claim
 * button brings up the list.
 */
#include "engine/motion/TweenValue.h"
#include "engine/motion/animators/Animator.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/RewardSongs.h"
#include "game/rewards/songs/SongCardList.h"
#include "game/ui/popups/Dialog.h"
#include "game/ui/states/VisualState.h"

namespace game {

// A box opens; then the songs that the player receives next are listed.
class RewardSongPopup : public Dialog {
public:
    engine::Ref<SongCardList> mLoopListView;
    engine::Ref<VisualState> pages;  // box, intro, reward
    engine::Ref<engine::Entity> rewardPage;
    engine::Ref<engine::Animator> rewardBox;

    void OnSet(const engine::Any&) override {
        const int packSize = Singleton::FeatureConfig().SongPackReward.IsEnabled()
                                 ? PlayerDataService::Instance().GetAmountSongPackReward()
                                 : 0;
        // With the feature off, or an amount below 1, two songs are fetched; an amount of 5
        // fetches 5.
        songs_ = RewardSongs::FreeCopies(packSize < 1 ? 2 : packSize, false);
        pages->SetState("box");
    }
    void OnClaimButtonClick() {
        // Without songs the button closes the popup instead of opening an empty page.
        if (songs_.empty()) return OnClose();
        pages->SetState("reward");
        mLoopListView->Show(songs_);
        // The page is filled first and then grows from nothing to full size.
        engine::ScaleTo(*rewardPage, 1, 0.25).From(engine::Vec3(0));
    }
    DESCRIBED(RewardSongPopup, mLoopListView, pages, rewardPage, rewardBox, OnClaimButtonClick)

private:
    void OnEnableFS() override { Start(OpenBox()); }
    engine::Routine OpenBox() {
        // The two waits put the introduction 2.35 seconds after the popup is enabled.
        co_await engine::Seconds(1.35);
        rewardBox->SetTrigger("open");
        co_await engine::Seconds(1);
        pages->SetState("intro");
    }
    SongList songs_;
};

}  // namespace game
