// The day's pack of songs, which a video opens.
#include <fmt/format.h>

#include "engine/motion/animators/Animator.h"
#include "engine/ui/UiTweens.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/ConfigManager.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/songs/RewardSongPackPopupData.h"
#include "game/rewards/songs/SongCardList.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/parts/TimeLeftLabel.h"
#include "game/ui/popups/Dialog.h"
#include "game/ui/states/VisualState.h"

namespace game {

// Lists the pack and offers the video, or counts down to the next pack.
class RewardSongPackPopup : public Dialog {
public:
    engine::Ref<SongCardList> mLoopListView;
    engine::Ref<VisualState> state;   // ready, waiting, claimed
    engine::Ref<VisualState> listBg;  // by the claims so far
    engine::Ref<TimeLeftLabel> coundownText;
    engine::Ref<engine::Label> descriptionText;
    engine::Ref<engine::CanvasGroup> canvasGroupMain;
    // Active only while OpenChest runs.
    engine::Ref<engine::Animator> animatorChest;

    void OnSet(const engine::Any& given) override {
        data_ = given.Or(RewardSongPackPopupData());
        // After a claim the list is the pack already won, otherwise the one on offer. OnEnableFS
        // reads data_, so it relies on this having run.
        songs_ = data_.bIsShowSongsReward ? Player().listSongPackReward : Player().SongPackToOffer();
        Log("reward_view");
    }
    void OnClaimButtonClick() const {
        // This only asks for the video; the popup itself changes when UnlockSongPackReward
        // arrives.
        AdHelper::UnlockSongPackRewardVideo(songs_, "SongPackRewardUnlockSongWithVideo", "songpack_reward");
    }
    void OnNextPack() {
        // songs_ still holds the former pack, so it is fetched anew before Refresh draws it.
        songs_ = Player().SongPackToOffer();
        Refresh();
    }
    DESCRIBED(RewardSongPackPopup, mLoopListView, state, listBg, coundownText, descriptionText, canvasGroupMain,
              animatorChest, OnClaimButtonClick, OnNextPack)

private:
    static PlayerDataService& Player() { return PlayerDataService::Instance(); }
    static engine::TimeSpan TimeLeft() {
        // A wait of 20 hours leaves 4; after more than a day the result is negative, which Refresh
        // treats as no time left.
        return engine::TimeSpan::FromDays(1) - Player().TimeSpanWaitClaimSongPackReward();
    }

    void OnEnableFS() override {
        // Added on enabling and cleared on disabling, so a hidden popup opens no chest and a popup
        // shown again does not answer twice.
        messages_.Add(MessageBusType::UnlockSongPackReward, {*this, [this](const Message&) {
                                                                 Log("reward_unlock");
                                                                 Start(OpenChest(3));
                                                             }});
        // OpenChest changes both of these and may have been cut short, so each showing starts with
        // the content visible and the chest hidden.
        canvasGroupMain->alpha = 1;
        animatorChest->Owner().SetActive(false);
        if (data_.bIsShowSongsReward) Start(OpenChest(2.2));
        else Refresh();
    }
    void OnDisabled() override { messages_.Clear(); }

    void Log(const char* event) const {
        AnalyticsHelper::LogSongPackRewardAnalyticDic(event, {{"reward", Player().NumSongUnlockTracking()},
                                                              {"song_name", Player().SongNameUnlockTracking()},
                                                              {"song_id", Player().SongIdUnlockTracking()},
                                                              {"placement", data_.from}});
    }
    void Refresh() {
        const bool isReady = Player().CanOfferSongPackReward(), hasNext = Player().GetAmountSongPackReward() > 0;
        // An offer that is ready comes first. Waiting needs both a next pack and time left, so
        // without a next pack the state is "claimed" even if hours remain.
        state->SetState(isReady ? "ready" : hasNext && TimeLeft().ticks > 0 ? "waiting" : "claimed");
        // Capped at the last state: with 4 states, 6 claims show state 3.
        listBg->SetState(std::min(Player().GetPlayerData().numDayClaimSongPackReward, listBg->NStates() - 1));
        descriptionText->SetText(
            LocalizationData::Fill(songs_.size() == 1 ? "pack.get.one" : "pack.get", {{"{0}", std::ssize(songs_)}}));
        mLoopListView->Show(songs_, "song_pack_reward", Player().NumSongUnlockTracking());
        // TimeLeft is static, so the label can go on calling it without a pointer to this popup.
        if (state->StateName() == "waiting") coundownText->Follow(&TimeLeft);
    }
    engine::Routine OpenChest(double seconds) {
        static constexpr const char* kChests[] = {"Open", "Chest2", "Chest3", "Chest4"};
        // One claim gives 0 and "Open", and no claim is raised to 0 as well. The upper end is the
        // smaller of the states and the four names: with 3 states, 5 claims give 2 and "Chest3".
        // listBg needs at least one state, or the upper bound of the clamp would fall below the
        // lower.
        const int day =
            std::clamp(Player().GetPlayerData().numDayClaimSongPackReward - 1, 0, std::min(listBg->NStates(), 4) - 1);
        canvasGroupMain->alpha = 0;
        // Transparency alone does not keep taps away, so the hidden buttons are also switched off
        // until the new state is drawn.
        canvasGroupMain->interactable = false;
        animatorChest->Owner().SetActive(true);
        co_await engine::Seconds(0.5);
        animatorChest->PlayFrom(kChests[day], 0);
        AudioEffectManager::Instance().PlayOpenChestSongPackReward(day);
        // The half second above is part of the total: 3 leaves 2.5, and 2.2 leaves 1.7.
        co_await engine::Seconds(seconds - 0.5);
        animatorChest->Owner().SetActive(false);
        // Drawn while the group is still transparent, so the change of list and state is not seen
        // before the fade.
        Refresh();
        canvasGroupMain->interactable = true;
        engine::FadeTo(*canvasGroupMain, 1, 0.8);
    }

    RewardSongPackPopupData data_;
    SongList songs_;
    MessageSubscriptions messages_;
};

// Collects as many locked video songs as a pack holds, and lists them if it has a list.
class SongPackRewardOffer : public engine::Component {
public:
    engine::Ref<SongCardList> loopListView2;
    // Filled by InitList even where there is no list view to show it.
    SongList listSongDataSuggest;

    void InitList() {
        listSongDataSuggest = ConfigManager::Instance().configSongData()->GetSongLockByAds(
            PlayerDataService::Instance().GetAmountSongPackReward());
        if (loopListView2) loopListView2->Show(listSongDataSuggest);
    }
    DESCRIBED(SongPackRewardOffer, loopListView2, InitList)
};

}  // namespace game
