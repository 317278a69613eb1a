#include "game/social/friends/GlobalLeaderBoard_UI.h"

#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/player/PlayerDataModel.h"
#include "game/social/SocialHelpers.h"
#include "game/social/friends/LevelRankingService.h"
#include "game/social/friends/RankingEntry.h"
#include "platform/browser/Browser.h"

namespace game {

RankingPanel::Ranking GlobalLeaderBoard_UI::Friends() const {
    Ranking ranking;
    for (int rank = 0;
         const OnePlayerRankingData& player : LevelRankingService::Instance().infoAllSong.GetDescFriendList()) {
        ranking.rows.push_back(RankingEntry::Of(player, ++rank));
    }
    return ranking;
}

engine::Task<RankingPanel::Ranking> GlobalLeaderBoard_UI::Everybody() const {
    constexpr int kRows = 100;
    engine::ThePreferences().SetInt("VIEW_LEADERBOARD", 0);
    const auto page = co_await LevelRankingService::Instance().GetGlobalRankingData(false, kRows, 0);
    if (!page) co_return Ranking{.rows = {}, .failure = "127"};
    LevelRankingService::Instance().GetGlobalRankingData(true, kRows, 0);  // for the next visit
    // The page may be older than the player's last crowns.
    const auto above = std::ranges::count_if(page->data, [points = TheProfile().GetTotalRanking()](const auto& player) {
        return player.total_ranking > points;
    });
    const int ownRank = above < std::ssize(page->data) ? static_cast<int>(above) + 1 : page->index_me;
    Ranking ranking{{}, RankingEntry::Own(ownRank, TheProfile().GetTotalCrown())};
    for (int rank = 0; const GlobalRankingPlayer& player : page->data) {
        ranking.rows.push_back(
            {player.user_id, player.user_name, player.country, ++rank, player.level, player.total_crown});
    }
    co_return ranking;
}

ShareDataRepones GlobalLeaderBoard_UI::NewShare(LDTabType tab) const {
    using enum TYPESCENESHARE;
    return ShareDataRepones(tab == LDTabType::FRIENDS ? friendLeaderboard : globalLeaderboard);
}

void GlobalLeaderBoard_UI::GoToFanPage() const {
    engine::ThePreferences().SetInt("DidClickedLikeFanpageButton", 1);
    platform::OpenUrl(ConfigManager::Instance().GameConfigsFrb().FAN_PAGE_URL);
}

}  // namespace game
