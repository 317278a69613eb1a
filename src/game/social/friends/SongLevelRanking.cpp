#include "game/social/friends/SongLevelRanking.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/prediction/OrvixAnalytics.h"
#include "game/home/list/FilterTab.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/run/MultiplierSystem.h"
#include "game/social/SocialHelpers.h"
#include "game/social/friends/LevelRankingService.h"
#include "game/social/friends/RankingEntry.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/SongTitle.h"

namespace game {
namespace {

bool IsFiltered() {
    return MultiplierSystem::Instance().IsUsingMultiplier() && GlobalService::Instance().isCurrentMultiplierOnly;
}

}  // namespace

void SongLevelRanking::OnSet(SongPtr song) {
    currSongModel = std::move(song);
    SayName(lbNameSong, TitleOf(*currSongModel));
    if (filter) filter->Owner().SetActive(MultiplierSystem::Instance().IsUsingMultiplier());
    if (filter) filter->SetActive(IsFiltered());
    TabGlobal();
}

void SongLevelRanking::ToggleCurrentMultiplier() {
    GlobalService::Instance().isCurrentMultiplierOnly = !IsFiltered();
    if (filter) filter->SetActive(IsFiltered());
    Refresh();
}

RankingPanel::Ranking SongLevelRanking::Friends() const {
    AllSongRanking& all = LevelRankingService::Instance().infoAllSong;
    const std::string& key = currSongModel->GetCorrectSongId();
    Ranking ranking;
    int rank = 0;
    for (const InfoPlayerInSong& player :
         IsFiltered() ? all.GetListPlayerBySongIdWithCurMult(key) : all.GetListPlayerBySongId(key)) {
        const int score =
            MultiplierSystem::Instance().IsUsingMultiplier() ? std::max(player.score, player.scoreMult) : player.score;
        ranking.rows.push_back({player.player_id, player.player_name, player.country, ++rank, player.level,
                                score < 1 ? -1 : score, player.star, player.crown, player.multiplier});
    }
    return ranking;
}

engine::Task<RankingPanel::Ranking> SongLevelRanking::Everybody() const {
    OrvixAnalytics::SetLeadboardSong_click();
    AnalyticsHelper::LogNormalAnalytic("LeadboardSong_click");
    const auto record = TheProfile().GetPlayerSongData(currSongModel->GetCorrectSongId());
    const int highScore =
        record ? std::max({0, record->score, MultiplierSystem::Instance().IsUsingMultiplier() ? record->scoreMult : 0})
               : 0;
    const auto answer = co_await LevelRankingService::Instance().FetchGlobalLeaderboard(
        currSongModel->id, currSongModel->zrmID, highScore,
        !MultiplierSystem::Instance().IsUsingMultiplier() || IsFiltered());
    if (!answer) co_return Ranking{.rows = {}, .failure = "127"};
    Ranking ranking;
    for (const UserGlobalBySong& player : answer->data) {
        ranking.rows.push_back({player.facebook_id, player.facebook_name, player.country, player.rank, player.level,
                                player.score, 0, 0, std::max(1, player.multiplier)});
    }
    if (answer->index_me != -1) {
        ranking.own = RankingEntry::Own(answer->index_me, highScore);
        ranking.own->multiplier = MultiplierSystem::Instance().CurrentMultiplier();
    }
    co_return ranking;
}

ShareDataRepones SongLevelRanking::NewShare(LDTabType tab) const {
    using enum TYPESCENESHARE;
    ShareDataRepones share(tab == LDTabType::FRIENDS ? friendSongLeaderboard : globalSongLeaderboard);
    share.songName = TitleOf(*currSongModel);
    return share;
}

}  // namespace game
