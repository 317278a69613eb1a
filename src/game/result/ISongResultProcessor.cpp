#include "game/result/ISongResultProcessor.h"

#include "engine/base/text/ParseNumber.h"
#include "game/config/ConfigManager.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {
namespace {

// A number names a song of the catalogue, harder versions included; anything else one of the content service.
SongIds IdsOf(const std::string& songId) {
    const int id = engine::ParseNumber<int>(songId).value_or(0);
    const auto& songs = ConfigManager::Instance().configSongData();
    const SongPtr song = songs && id > 0 ? songs->GetSongDataItemById(id) : nullptr;
    return {id, song ? song->zrmID : id > 0 ? "" : songId};
}

// What the profile has of the play so far.
struct EnteredPlay {
    PlayerSongModel before;  // the song's record when it began
    int xp = 0;
};
engine::PerRun<EnteredPlay> entered;

int ExperienceOf(const SongResultContext& context) {
    return PlayerDataModel::CalculateXP(entered->before.star, entered->before.crown, context.Star, context.Crown);
}

void EnterPlay(PlayerDataModel& profile, const SongIds& song, const SongResultContext& context) {
    const auto record = profile.GetPlayerSongData(song.first, song.second);
    entered->before = record ? *record : PlayerSongModel();
    entered->xp = ExperienceOf(context);
    profile.SetLastSongPlayNewID(song);
    profile.UpdateSongDataScore(song.first, context.Crown, context.Star, context.Score, entered->before.IsAdReward(),
                                song.second);
    profile.MarkSongPlayed(song.first);
}

// Only what is new since then is added: a play does not beat its own first round.
void EnterRestOfPlay(PlayerDataModel& profile, const SongIds& song, const SongResultContext& context) {
    const PlayerSongModel& before = entered->before;
    profile.RaiseSongData(song.first, context.Crown, context.Star, context.Score, before.IsAdReward(), song.second);
    int& highScores = profile.GetPlayerSongData(song.first, song.second)->highScoreCount;
    highScores = std::min(highScores, before.highScoreCount + before.played);
    const int xp = std::max(entered->xp, ExperienceOf(context));
    profile.AddXP(xp - std::exchange(entered->xp, xp));
}

}  // namespace

// The end of each round and the result screen all ask; the play counts once, against what was there before it.
SongResultProcessedData SongResultProcessor::Process(const SongResultContext& context) {
    PlayerDataService& player = PlayerDataService::Instance();
    const auto enter = std::exchange(TheCounter().isResultStored, true) ? &EnterRestOfPlay : &EnterPlay;
    enter(player.GetPlayerData(), IdsOf(context.SongId), context);
    player.Save();
    const PlayerSongModel& before = entered->before;
    return {.IsNewHigh = context.Score > std::max(before.score, 0),
            .FinalScore = context.Score,
            .RepeatedStarCount = std::min(context.Star, before.star),
            .NewStarCount = std::max(context.Star - before.star, 0),
            .RepeatedCrownCount = std::min(context.Crown, before.crown),
            .NewCrownCount = std::max(context.Crown - before.crown, 0)};
}

}  // namespace game
