#include "game/result/ResultQueries.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/files/Preferences.h"
#include "game/ads/InterstitialBreakPopup.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/discovery/SongListDiscovery.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/run/MultiplierSystem.h"
#include "game/result/ISongResultProcessor.h"
#include "game/result/PlaySettlement.h"
#include "game/result/ResultSceneController.h"
#include "game/result/card/NewResultScreenController.h"
#include "game/rewards/QuestPack.h"
#include "game/social/SocialHelpers.h"
#include "game/songlists/commerce/SongpurchasedPopup.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {

using namespace engine;

namespace {

constexpr const char *kOfferMade = "DOUBLE_EXP_MAR1", *kOfferTakenAt = "CACHE_DOUBLE_EXP_MAR1";

PlayerDataService& Player() { return PlayerDataService::Instance(); }

bool IsUnplayed(const SongPtr& song) {
    const auto record = Player().GetSongData(song.get());
    return !record || record->score < 0;
}

// The hint at premium songs waits for a new level; if the song brought none, it is dropped.
void AdvancePremiumHint(bool hasLevelledUp) {
    enum State : int { kDone = 0, kDue = 1, kArmed = 2 };
    Preferences& preferences = ThePreferences();
    if (preferences.Int(TUTORIAL_BUY_PREMIUM_SONG, kDone) == kArmed) {
        preferences.SetInt(TUTORIAL_BUY_PREMIUM_SONG, hasLevelledUp ? kDue : kDone);
    }
    if (preferences.Int(TUTORIAL_BUY_PREMIUM_SONG, kDone) == kDue)
        SceneManager::OpenPopup(Scenes::MessageBuyNewSongPopup);
}

}  // namespace

bool ResultQueries::IsNewHighScore() {
    const bool isNew = SongResultProcessor().Process(ResultContextOfPlay()).IsNewHigh;
    if (const auto* screen = ResultSceneController::Instance())
        screen->_resultSongCardController->SetIsNewHighScore(isNew);
    return isNew;
}

ResultQueries::Best ResultQueries::CheckAndUpdateScore() {
    if (IsNewHighScore()) return {true, ResultContextOfPlay().Score};
    const auto record = Player().GetSongData(GlobalService::Instance().CurrentSongPlay().get());
    if (!record) return {};
    return {false, MultiplierSystem::Instance().IsUsingMultiplier() ? record->scoreMult : record->score};
}

bool ResultQueries::ProgressDoubleExp() {
    constexpr std::size_t kMinutesAt = 2;
    const std::vector<int>& offer = ConfigManager::Instance().GameConfigsFrb().DailyAdOfferReward;
    if (const auto taken = ParseNumber<std::int64_t>(ThePreferences().Text(kOfferTakenAt));
        taken && offer.size() > kMinutesAt) {
        const double minutes =
            TimeSpan{GlobalService::Instance().GetCurrentUTCTime().ticks - *taken}.TotalSeconds() / 60;
        if (minutes >= 0 && minutes <= offer[kMinutesAt]) return true;
    }
    return Player().IsActveDailyRewardWithAdsForDoubleExp();
}

void ResultQueries::SyncUserLevel(int scoreExp) {
    const bool activeDoubleExp = ProgressDoubleExp();
    const std::vector<int> reached = Player().GetPlayerData().AddExpLevel(scoreExp, false, activeDoubleExp);
    if (!reached.empty()) {
        AnalyticsHelper::LogNormalAnalytic("LevelUp_Claim", "level", reached.back());
    } else if (activeDoubleExp) {
        ThePreferences().SetInt(kOfferMade, 1);
    } else if (Player().GetDailyRewardAdsData()) {
        Player().UpdateStateDailyRewardAds(false);
    }
    AdvancePremiumHint(!reached.empty());
}

SongPtr ResultQueries::GetNextSongForKid() {
    const SongPtr current = GlobalService::Instance().CurrentSongPlay();
    if (const auto* page = Player().BackupSong.Find<SongPage>(); page && current) {
        const auto at =
            std::ranges::find(page->songs, current->GetCorrectSongId(), &ConfigSongDataItem::GetCorrectSongId);
        const auto next = std::find_if(at == page->songs.end() ? at : at + 1, page->songs.end(), &IsUnplayed);
        if (next != page->songs.end()) return *next;
    }
    const auto& songs = ConfigManager::Instance().configSongData();
    if (!songs) return nullptr;
    const auto first = std::ranges::find_if(songs->records, &IsUnplayed);
    return first == songs->records.end() ? nullptr : *first;
}

bool ResultQueries::WillQuestRewardSong() {
    const auto& pack = Player().GetPlayerData().currentQuests;
    return pack && pack->IsCompleted() && pack->RewardsSongs();
}

bool ResultQueries::ShownAdAndNotDoneReward(bool doneRewardSong) {
    const InterstitialBreakHandler& adBreak = InterstitialBreakHandler::Instance();
    return adBreak.option >= 0 && adBreak.isShow && !doneRewardSong;
}

bool ResultQueries::showedPopup(const std::string& id) {
    if (id == "special_gift" || id == "first_ads") return true;
    LogWarning("promotion popup is not support this id: " + id);
    return false;
}

bool ResultQueries::useFacebookLogin() { return ConfigManager::Instance().GameConfigsFrb().UseFacebookLogin(); }
bool ResultQueries::useLogin() { return useFacebookLogin() || IsSignedIn(); }

}  // namespace game
