#include "game/rewards/quests/AchivementItem.h"

#include "engine/base/math/Random.h"
#include "engine/base/text/Text.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/tables/RewardTables.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/RewardSongs.h"
#include "game/rewards/items/GlobalItemRewardSongItem.h"
#include "game/rewards/quests/DailyQuestActions.h"
#include "game/songlists/SongVideoUnlock.h"
#include "game/songlists/commerce/SongSales.h"
#include "game/songlists/suggestions/PlayOrder.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/parts/Amounts.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/views/SVView.h"

namespace game {
namespace {

using enum DailyQuestStatus;

enum class Price { None, Diamonds, Coins, Video };

Price PriceOf(const ConfigSongDataItem& song) {
    if (PlayerDataService::Instance().IsSongPurchased(song.IdToString()) || SongUtilities::IsSongUnlock(song))
        return Price::None;
    switch (song.Types_S()) {
        case SongTypes::RUBY:
        case SongTypes::PACK_DIAMOND:
        case SongTypes::COIN:
        case SongTypes::PACK_COIN:
            if (SongSales::CostsDiamonds(song)) return Price::Diamonds;
            return song.priceCoin > 0 ? Price::Coins : Price::None;
        case SongTypes::UNLOCK_BY_VIDEO:
        case SongTypes::PACK_VIDEO: return Price::Video;
        default: return Price::None;
    }
}

}  // namespace

void AchivementItem::ResetUI(const QuestElementModel& model) {
    quest_ = face.Show(model);
    if (!quest_) return;
    status_ = model.status;
    song_ = QuestFace::SongOf(*quest_);
    songCover->Owner().SetActive(song_ != nullptr);
    if (song_) songCover->Show(song_);
    RefreshState();
}

void AchivementItem::ClaimQuest() {
    if (status_ == Running) TrainingQuest();
    else if (status_ == Finished) PayQuest(*quest_, *claim);
}

void AchivementItem::RefreshState() {
    static constexpr const char* kByStatus[] = {"running", "finished", "claimed", "lock"};
    static constexpr const char* kByPrice[] = {"running", "runningDiamond", "runningCoin", "runningAds"};
    const bool isForSale = song_ && status_ == Running;
    state->SetState(isForSale ? kByPrice[static_cast<int>(PriceOf(*song_))] : kByStatus[static_cast<int>(status_)]);
    if (isForSale) ShowAmount(*btnText, SongSales::Price(*song_));
}

void AchivementItem::TrainingQuest() {
    switch (quest_->GetQuestType()) {
        case DAILYQUEST_PARAM::HEADPHONE: return;
        case DAILYQUEST_PARAM::PLAY_SONG_STAR: return CheckAndPlaySong();
        case DAILYQUEST_PARAM::BATTLE_WIN: OnTrainingQuest(); return SceneManager::OpenScene(Scenes::MergeSceneUI_3);
        default: return PlayRandomSong();
    }
}

void AchivementItem::PlayRandomSong() {
    SongList songs = RewardSongs::Offerable(true);
    const QuestElementModel* current = DailyQuestService::Instance().GetCurrentQuest();
    if (current && quest_->GetQuestType() == DAILYQUEST_PARAM::PLAY_SONG_DIFFERENT) {
        for (const std::string& id : engine::Split(current->data, ",")) {
            std::erase_if(songs, [&](const SongPtr& song) { return song->IdToString() == id; });
        }
    }
    songs = InReach(std::move(songs));
    if (songs.empty()) OnTrainingQuest();
    else PlaySong(engine::TheRandom().Pick(songs));
}

void AchivementItem::PlaySong(const SongPtr& song) {
    if (Owner().GetAbove<SVView>()->isClosing) return;  // a second tap
    OnTrainingQuest();
    AnalyticsHelper::LogNormalAnalytic("dailyquest_playsong", "song_id", song->IdToString());
    StartPlay(song, {.mode = GAME_PLAY_MODE::DAILY_QUEST, .from = "dailyquest"});
}

void AchivementItem::CheckAndPlaySong() {
    if (!song_) return;
    const Price price = PriceOf(*song_);
    if (price == Price::None) PlaySong(song_);
    else if (price == Price::Video)
        SongVideoUnlock::Instance().Ask({.song = song_, .play = {this, &AchivementItem::PlaySong}});
    else if (SongSales::Buy(*song_, SongSales::Place::Quest)) RefreshState();
}

}  // namespace game
