#include "game/result/ISongResultProcessor.h"

#include "engine/base/ParseNumber.h"
#include "game/config/ConfigManager.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/tiles/Counter.h"

namespace game {
namespace {

// A number names a song of the catalogue, harder versions included; anything else one of the content service.
SongIds IdsOf(const std::string& songId) {
    const int id = engine::ParseNumber<int>(songId).value_or(0);
    const auto& songs = ConfigManager::Instance().configSongData();
    const SongPtr song = songs && id > 0 ? songs->GetSongDataItemById(id) : nullptr;
    return {id, song ? song->zrmID : id > 0 ? "" : songId};
}

engine::PerRun<SongResultProcessedData> lastResult;

}  // namespace

SongResultProcessedData SongResultProcessor::Process(const SongResultContext& context) {
    // The end of a round and the result screen both ask; what was reached counts once.
    Counter& play = TheCounter();
    const bool isFirstRound = play.resultStoredAt < 0;
    if (std::exchange(play.resultStoredAt, play.time_played) == play.time_played) return *lastResult;

    PlayerDataService& player = PlayerDataService::Instance();
    PlayerDataModel& profile = player.GetPlayerData();
    const auto before = profile.GetPlayerSongData(context.SongId);
    const int best = before ? before->score : 0, stars = before ? before->star : 0, crowns = before ? before->crown : 0;
    const SongIds song = IdsOf(context.SongId);
    profile.SetLastSongPlayNewID(song);
    profile.UpdateSongDataScore(song.first, context.Crown, context.Star, context.Score,
                                before && before->isWatchRewarded, song.second);
    if (isFirstRound) profile.MarkSongPlayed(song.first);
    player.Save();
    return *lastResult = {.IsNewHigh = context.Score > best,
                          .FinalScore = context.Score,
                          .RepeatedStarCount = std::min(context.Star, stars),
                          .NewStarCount = std::max(context.Star - stars, 0),
                          .RepeatedCrownCount = std::min(context.Crown, crowns),
                          .NewCrownCount = std::max(context.Crown - crowns, 0)};
}

}  // namespace game
