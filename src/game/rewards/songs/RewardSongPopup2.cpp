/*
 * Lets the player pick one song from a list, gives it and offers to play it. OnSet fills the cells
 * and clears the former choice, a tap on a cell sets or drops chosenSong_, and confirming gives
 * the song and turns to the second page. Opened for interstitial ads, the popup also counts the
 * song, raises isInRewardScreen and, if hidden without a tap on play, lowers it and announces that
 * the reward is done.
 */
#include "game/rewards/songs/RewardSongPopup2.h"

#include <fmt/format.h>

#include "engine/base/json/Json.h"
#include "engine/files/Preferences.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/ads/progress/AdSongProgress.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/audio/PlaySongPreviewManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/RewardSongs.h"
#include "game/rewards/items/GlobalItemRewardSongItem.h"
#include "game/rewards/songs/RewardSongItem.h"
#include "game/rewards/songs/SongCardList.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/ui/popups/Dialog.h"
#include "game/ui/states/VisualState.h"

namespace game {

// The player chooses one song of a list, and may play it at once.
class RewardSongPopup2 : public Dialog {
public:
    // Key of a stored number that CountAdSong lowers by one for each song given.
    static constexpr const char* PREF_GOT_REWARD_SONG_TO_CLAIM = "PREF_GOT_REWARD_SONG_TO_CLAIM";

    engine::Ref<engine::Entity> rewardSongItemPrefab, holder, confirmButton;
    engine::Ref<SongCardList> songcard;
    engine::Ref<VisualState> pages;  // songs, unlocked
    int numOfNextSongsToReward = 9;

    void OnSet(const engine::Any& given) override {
        isForAds_ = given.Or(RewardSongPopupData()).reward_for == REWARD_FOR::INTERSTITIAL_ADS_REWARD_SONG4;
        preventSendMessage_ = false;
        int count = numOfNextSongsToReward;
        const std::string option = AbtestController::Instance().GetDataOptionAb("AB_INTERSTITIAL_ADS_REWARD_SONG4");
        // The order matters: config_ is read only for ads and a non-empty option, and rewardSongs
        // is tested only after a reading that returned nothing. Otherwise, or with a count of 0 or
        // less, numOfNextSongsToReward stands.
        if (isForAds_ && !option.empty() && engine::ReadJson(config_, option).empty() && config_.rewardSongs > 0)
            count = config_.rewardSongs;
        const SongList songs = RewardSongs::FreeCopies(count, true);
        int place = 0;
        for (RewardSongItem* item : FillWithCells<RewardSongItem>(*holder, *rewardSongItemPrefab, songs.size())) {
            // The list is indexed from 0, while the cell gets its place counted from 1.
            item->Init(songs[static_cast<std::size_t>(place)], {this, &RewardSongPopup2::onRewardSongItemChosen},
                       place + 1);
            ++place;
        }
        chosenSong_ = nullptr;
        pages->SetState("songs");
        confirmButton->SetActive(false);
        holder->GetAbove<engine::ScrollView>()->ScrollTo({0, 0});
        if (isForAds_) GlobalService::Instance().isInRewardScreen = true;
    }
    void ButtonConfirm_OnClick() {
        // The page is "unlocked" after the first confirmation, so a second tap neither gives nor
        // counts the song again.
        if (!chosenSong_ || pages->StateName() != "songs") return;
        if (isForAds_) CountAdSong();
        RewardSongs::Give(*chosenSong_, UNLOCK_METHOD::INTERSTITIAL_ADS_REWARD_SONG4);
        pages->SetState("unlocked");
        songcard->Show({chosenSong_});
    }
    void ButtonPlay_OnClick() {
        // Tells OnAfterHide to leave isInRewardScreen raised and send no message, so it is set
        // before the card's button acts.
        preventSendMessage_ = true;
        PlaySongPreviewManager::Instance().StopPreview();
        // Playing goes through the button of the card that ButtonConfirm_OnClick put into
        // songcard, so it relies on a confirmed song.
        songcard->Owner().GetBelow<SongCardUGUI>()->OnBtnUnlockAds();
    }
    void OnAfterHide() override {
        if (!isForAds_ || preventSendMessage_) return;
        GlobalService::Instance().isInRewardScreen = false;
        MessageBus::Announce({MessageBusType::DoneRewardInterAds, {}});
    }
    DESCRIBED(RewardSongPopup2, rewardSongItemPrefab, holder, confirmButton, songcard, pages, numOfNextSongsToReward,
              ButtonConfirm_OnClick, ButtonPlay_OnClick)

private:
    void onRewardSongItemChosen(const SongPtr& song) {
        // A second tap on the chosen song drops the choice, which hides the confirm button and
        // stops the preview.
        chosenSong_ = song == chosenSong_ ? nullptr : song;
        confirmButton->SetActive(chosenSong_ != nullptr);
        // Each cell is compared anew, so the one chosen before loses its frame.
        for (const auto* item : holder->GetAllBelow<RewardSongItem>())
            item->SetSelectedFrame(item->face->Song() == chosenSong_);
        PlaySongPreviewManager& previews = PlaySongPreviewManager::Instance();
        if (chosenSong_) previews.PlayPreview(song, PlaySongPreviewManager::WhileActive(*this));
        else previews.StopPreview();
    }
    void CountAdSong() const {
        // Raised before it is logged, so the number includes this song: after 2 claims today and
        // with config_.songs at 5, the text is "3_5".
        const int wonToday = ++AdSongProgress::Data().CurrentDailyClaim;
        AnalyticsHelper::LogRewardSongReceived(chosenSong_->songName, fmt::format("{}_{}", wonToday, config_.songs),
                                               config_.ads);
        if (SceneManager::CurrentScene() == Scenes::ResultUI)
            MessageBus::Announce({MessageBusType::UserDataChanged, {}});
        engine::Preferences& kept = engine::ThePreferences();
        // A missing entry counts as 1 and so becomes 0.
        kept.SetInt(PREF_GOT_REWARD_SONG_TO_CLAIM, kept.Int(PREF_GOT_REWARD_SONG_TO_CLAIM, 1) - 1);
        kept.Save();
    }

    // Keeps its defaults if no option was read; CountAdSong logs its songs and ads.
    RewardSongDataComponent config_;
    SongPtr chosenSong_;
    bool isForAds_ = false, preventSendMessage_ = false;
};

}  // namespace game
