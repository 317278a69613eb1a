#include "game/result/ISongResultProcessor.h"

#include "game/player/PlayerDataService.h"
#include "game/songs/table/BuiltInSongs.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {

SongResultProcessedData SongResultProcessor::Process(const SongResultContext& context) {
    PlayerDataService& player = PlayerDataService::Instance();
    const auto before = player.GetPlayerData().GetPlayerSongData(context.SongId);
    const int best = before ? before->score : 0, stars = before ? before->star : 0, crowns = before ? before->crown : 0;
    const SongPtr song = BuiltInSongs().GetSongDataItemById(std::string_view(context.SongId));
    player.GetPlayerData().UpdateSongDataScore(song ? song->id : 0, context.Crown, context.Star, context.Score,
                                               before && before->isWatchRewarded, song ? song->zrmID : context.SongId);
    player.Save();
    return {.IsNewHigh = context.Score > best,
            .FinalScore = context.Score,
            .RepeatedStarCount = std::min(context.Star, stars),
            .NewStarCount = std::max(context.Star - stars, 0),
            .RepeatedCrownCount = std::min(context.Crown, crowns),
            .NewCrownCount = std::max(context.Crown - crowns, 0)};
}

}  // namespace game
