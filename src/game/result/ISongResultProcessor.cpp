#include "game/result/ISongResultProcessor.h"

#include "game/player/PlayerDataService.h"

namespace game {

SongResultProcessedData SongResultProcessor::Process(const SongResultContext& context) {
    PlayerDataService& player = PlayerDataService::Instance();
    PlayerDataModel& profile = player.GetPlayerData();
    const auto before = profile.GetPlayerSongData(context.SongId);
    const int best = before ? before->score : 0, stars = before ? before->star : 0, crowns = before ? before->crown : 0;
    const int id = std::atoi(context.SongId.c_str());  // 0 for one that only the content service knows
    const std::string contentId = id > 0 ? "" : context.SongId;
    profile.SetLastSongPlayNewID(SongIds(id, contentId));
    profile.UpdateSongDataScore(id, context.Crown, context.Star, context.Score, before && before->isWatchRewarded,
                                contentId);
    profile.MarkSongPlayed(id);
    player.Save();
    return {.IsNewHigh = context.Score > best,
            .FinalScore = context.Score,
            .RepeatedStarCount = std::min(context.Star, stars),
            .NewStarCount = std::max(context.Star - stars, 0),
            .RepeatedCrownCount = std::min(context.Crown, crowns),
            .NewCrownCount = std::max(context.Crown - crowns, 0)};
}

}  // namespace game
