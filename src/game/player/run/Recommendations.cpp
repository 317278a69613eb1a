// Songs that go well with those the player has played last.
#include "engine/base/text/Text.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/sdk/SQLiteService.h"
#include "game/songs/zrm/BrevantHelper.h"
#include "game/songs/zrm/KwdConfig.h"
#include "game/songs/zrm/ZrmHelper.h"

namespace game {
namespace {

constexpr int kMostRecommended = 100;

// Content ids, the latest last.
std::vector<std::string> RecentSongs(int limit) {
    std::vector<std::string> ids;
    for (const SongHistoryData& played : PlayerDataService::Instance().GetPlayerData().ListSongPlayed()) {
        if (std::ssize(ids) >= limit) break;
        if (!engine::Trim(played.zrmID).empty()) ids.push_back(played.zrmID);
    }
    std::ranges::reverse(ids);
    return ids;
}

}  // namespace

void GlobalService::RecommendWhenDue() {
    const KwdConfig& config = KwdConfig::GetCurrentConfig();
    if (!config.enable) return;
    SQLiteService().ExecuteQuery("select count(*) from song_start", [this, &config](const SQLiteResult& starts) {
        // The song that is about to start is not recorded yet; before the first there is not even a table.
        const bool enough = std::max(0, starts.GetIntValueInRow(0, 0)) + 1LL >= config.minSongStartForRecommend;
        if (enough && !PlayerDataService::Instance().forceTutorial) {
            FetchBrevantRecommend(config.recommendAPI, config.limitRecentID);
        }
    });
}

void GlobalService::FetchBrevantRecommend(const std::string& brevantApi, int limit) {
    brevantRecommends.clear();
    const auto keep = [this](const SongList& songs, int, const std::string&, const std::string&) {
        brevantRecommends = songs;
    };
    const auto find = [keep](const std::vector<std::string>& ids) {
        ZrmHelper::Instance().GetSongsByIds(ids, [](const std::string&) {}, keep, kMostRecommended);
    };
    BrevantHelper(brevantApi).SetListZrmIDs(RecentSongs(limit)).Set_OnComplete(find).Request(*this);
}

}  // namespace game
