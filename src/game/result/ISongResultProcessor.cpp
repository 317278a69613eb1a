#include "game/result/ISongResultProcessor.h"

#include "game/charts/imported/LocalSong.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/scopes/Installer.h"
#include "game/legacy/play/OlderPlayController.h"
#include "game/liveops/songrace/SongRaceManager.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/player/records/ChallengeBestScore.h"
#include "game/social/friends/LevelRankingService.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {
namespace {

// What the profile holds of the present play so far.
struct EnteredPlay {
    PlayerSongModel before;  // the song's record when the play began
    int xp = 0;
    UpdateSongDataResult gained;
};
engine::PerRun<EnteredPlay> entered;

int ExperienceOf(const SongResultContext& context) {
    return PlayerDataModel::CalculateXP(entered->before.star, entered->before.crown, context.Star, context.Crown);
}

void EnterPlay(PlayerDataModel& profile, const ConfigSongDataItem& song, const SongResultContext& context) {
    const auto record = profile.GetPlayerSongData(song.GetCorrectSongId());
    entered->before = record ? *record : PlayerSongModel();
    entered->xp = ExperienceOf(context);
    profile.SetLastSongPlayNewID(SongIds(song.id, song.zrmID));
    entered->gained = profile.UpdateSongDataScore(song.id, context.Crown, context.Star, context.Score,
                                                  entered->before.IsAdReward(), song.zrmID);
}

// Only what is new since the last round is added: a play does not beat its own first round.
void EnterRestOfPlay(PlayerDataModel& profile, const ConfigSongDataItem& song, const SongResultContext& context) {
    const PlayerSongModel& before = entered->before;
    const UpdateSongDataResult more =
        profile.RaiseSongData(song.id, context.Crown, context.Star, context.Score, before.IsAdReward(), song.zrmID);
    entered->gained.IsNewHighScore |= more.IsNewHighScore;
    entered->gained.NewStar += more.NewStar;
    entered->gained.NewCrown += more.NewCrown;
    entered->gained.RepeatedStar = std::min(context.Star, before.star);
    entered->gained.RepeatedCrown = std::min(context.Crown, before.crown);
    int& highScores = profile.GetPlayerSongData(song.GetCorrectSongId())->highScoreCount;
    highScores = std::min(highScores, before.highScoreCount + before.played);  // one a play, none for the song's first
    // The friends' ranking tells whom a result has passed, by the rank before it. For a later round that is still the
    // rank before the play: whom the first round has passed stays passed.
    if (more.IsNewHighScore) {
        LevelRankingService& friends = LevelRankingService::Instance();
        const std::string key = song.GetCorrectSongId();
        const auto ranked = friends.infoAllSong.DicSong.find(key);
        const int rankBefore = ranked == friends.infoAllSong.DicSong.end() ? -1 : ranked->second.rankMeOld;
        friends.AddorUpdateMeScore(key, context.Crown, context.Star, context.Score);
        if (ranked != friends.infoAllSong.DicSong.end()) ranked->second.rankMeOld = rankBefore;
    }
    const int xp = std::max(entered->xp, ExperienceOf(context));
    profile.AddXP(xp - std::exchange(entered->xp, xp));
}

// Called in the frame in which the result is stored, so that a kill keeps both or neither.
void ProcessSongRaceResult() try {
    SongRaceManager* race = SongRaceManager::Instance();
    const GlobalService& session = GlobalService::Instance();
    if (!race || session.IsLavaQuestMode() || session.playmode == GAME_PLAY_MODE::SONG_CHALLENGE) return;
    race->TryLoadSongRace();
    if (race->IsEventStarted() && PlayerDataService::Instance().IsTutorialDone()) race->AddStarsFromLastPlayedSong();
} catch (const std::exception& error) {
    LogV2::LogException(error);  // a fault in the race must not cost the song's own result
}

// Players who never unlock a song with a video are offered a pack of them after a while.
void CountFreeSong(PlayerDataModel& profile) {
    const auto [isOn, offer] = Singleton::FeatureConfig().SongPackReward.FetchConfigs();
    if (!isOn || profile.IsUnlockSongByRewardAds()) return;
    profile.SetTotalFreeSongPlayedContinues(profile.count_free_song_played_continues + 1);
    profile.SetIsUserInOfferSongPackReward(offer.CanOfferSongPackReward(profile.count_free_song_played_continues));
}

}  // namespace

SongResultProcessedData SongResultProcessor::Process(const SongResultContext& context) {
    GlobalService& session = GlobalService::Instance();
    PlayerDataService& player = PlayerDataService::Instance();
    PlayerDataModel& profile = player.GetPlayerData();
    const SongPtr song = session.CurrentSongPlay();
    if (!song || OlderPlayController::IsFor(*song))
        return {.FinalScore = context.Score, .Accuracy = CalculateAccuracy()};

    ProcessSongRaceResult();
    if (session.IsChallengeMode()) ChallengeBestScore::EnterMine(session.playmode, context.Score);
    const bool isFirstRound = !TheCounter().isResultStored;
    const UpdateSongDataResult result = UpdatePlayerSongData(context);
    if (isFirstRound) {
        profile.MarkSongPlayed(song->id, song->zrmID);
        CountFreeSong(profile);
    }
    if (result.IsNewHighScore) {
        session.SyncLocalData();
    } else if (const auto record = profile.GetPlayerSongData(song->GetCorrectSongId()); record->scoreMult == 0) {
        record->scoreMult = record->score;
    }
    LocalSong::KeepResult(song->id, context.Crown, context.Star, context.Score);
    player.Save();
    return {.IsNewHigh = result.IsNewHighScore,
            .FinalScore = context.Score,
            .Accuracy = CalculateAccuracy(),
            .RepeatedStarCount = result.RepeatedStar,
            .NewStarCount = result.NewStar,
            .RepeatedCrownCount = result.RepeatedCrown,
            .NewCrownCount = result.NewCrown};
}

UpdateSongDataResult SongResultProcessor::UpdatePlayerSongData(const SongResultContext& context) {
    const auto enter = std::exchange(TheCounter().isResultStored, true) ? &EnterRestOfPlay : &EnterPlay;
    enter(PlayerDataService::Instance().GetPlayerData(), *GlobalService::Instance().CurrentSongPlay(), context);
    return entered->gained;
}

float SongResultProcessor::CalculateAccuracy() {
    const Counter& play = TheCounter();
    if (play.tile_hit == 0) return 0;
    // More may be judged than were hit: a tap on a held tile does not count when the tile before it was left out, but
    // its hold does.
    const int judged = std::max(play.tile_hit, play.perfect + play.great + play.good + play.bad);
    return static_cast<float>(4 * play.perfect + 3 * play.great + 2 * play.good) / static_cast<float>(4 * judged) * 100;
}

// Gives a scope the standard processor.
class SongProcessorInstaller : public ScriptableObjectInstaller {
public:
    void Install(ContainerBuilder& builder) override {
        ScriptableObjectInstaller::Install(builder);
        builder.Register<SongResultProcessor>(Lifetime::Scoped).As<ISongResultProcessor>();
    }
    DESCRIBED(SongProcessorInstaller)
};

}  // namespace game
