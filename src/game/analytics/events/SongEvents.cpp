// The life of one play, from the song's card to its result.
#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/AnalyticsValues.h"
#include "game/analytics/FacadeState.h"
#include "game/audio/NoctaviaNativeAudio.h"
#include "game/charts/NoteData.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/sdk/playback/Session.h"
#include "game/songs/ConfigSongDataItem.h"
#include "platform/analytics/AnalyticsKits.h"

namespace game {
namespace {

using engine::ThePreferences;

PlayerDataService& Player() { return PlayerDataService::Instance(); }

// A song event under construction: the shared parameters first, then its own in the order they are added.
class SongEvent {
public:
    SongEvent(std::string name, const ConfigSongDataItem& song, AnalyticsParameters parameters)
        : name_(std::move(name)), song_(song), parameters_(std::move(parameters)) {}
    SongEvent(const std::string& name, const ConfigSongDataItem& song, const std::string& songMode,
              const std::string& detailedLoc = {})
        : SongEvent(name, song, AnalyticsHelper::InitProductParams(name, song, songMode, detailedLoc)) {}

    SongEvent& With(const std::string& key, engine::Any value) { return parameters_[key] = std::move(value), *this; }
    SongEvent& WithAny(const std::string& key, const std::string& text) {
        return text.empty() ? *this : With(key, text);
    }
    SongEvent& Genre() { return WithAny("genre", song_.genre); }
    SongEvent& Category() { return WithAny("category", Player().DiscoverySection); }
    SongEvent& Difficulty() { return With("difficulty", song_.difficulty); }
    SongEvent& Theme() { return AnalyticsHelper::AppendThemeId(parameters_), *this; }
    SongEvent& Playtime() { return With("song_playtime", TheCounter().time_played); }
    SongEvent& Progress() { return With("song_progress", AnalyticsHelper::GetSongProgress()); }
    SongEvent& Score() { return With("song_score", TheCounter().score); }
    SongEvent& LastNote() { return With("song_last_note", TheCounter().tile_hit); }
    SongEvent& NoteType() { return With("note_type", TheFacade().failedNoteType); }
    SongEvent& ShareHeard(int notes) {
        const NoctaviaNativeAudio* audio = NoctaviaNativeAudio::GetInstance(false);
        const float share = notes > 0 ? static_cast<float>(TheCounter().tile_hit) / static_cast<float>(notes) : 0;
        return With("song_playtime_midi", audio ? audio->GetClipLength() * share : 0.0f);
    }
    // Fever events repeat the parameters of the song's first tap.
    SongEvent& KeepForFever() {
        TheFacade().cacheParamSongs = parameters_;
        TheFacade().timeWhenSongStart = engine::TheClock().Real();
        return *this;
    }
    void Log() { AnalyticsHelper::LogAnalyticDic(name_, std::move(parameters_)); }

private:
    std::string name_;
    const ConfigSongDataItem& song_;
    AnalyticsParameters parameters_;
};

int Increase(const char* key, int start = 0) {
    const int count = ThePreferences().Int(key, start) + 1;
    ThePreferences().SetInt(key, count);
    ThePreferences().Save();
    return count;
}

// Logs a milestone if it is reached within the player's first days.
void LogMilestone(bool isReached, int lastDay, const char* event, const char* flag) {
    if (!isReached || Player().install_day_0h > lastDay) return;
    ThePreferences().SetInt(flag, 1);
    AnalyticsHelper::LogNormal(event);
}
void CheckSetup(const char* click) {
    LogMilestone(AnalyticsHelper::GetAccumulatedCount(click) == 6, 1, "setup", "SETUP");
}

bool WasPlayed(const ConfigSongDataItem& song) { return Player().GetPlayerData().SongPlayed(song.GetCorrectSongId()); }

std::string NoteTypeOf(const NoteData* note) {
    if (!note) return "null";
    if (const auto mood = note->dataDic.find("moodChangeCode"); mood != note->dataDic.end()) {
        return "moodchange_note_" + TextOf(mood->second);
    }
    switch (note->type) {
        using enum NoteDataType;
        case Single:
        case Dual_Single:
        case Red_Tile_Single:
        case Red_Tile_Dual_Single: return "short_note";
        case Multi:
        case Dual_Multi:
        case Red_Tile_Multi:
        case Red_Tile_Dual_Multi: return "long_note";
        case Slide:
        case Dual_Slide: return "slide_note";
        case Single_Flick:
        case Dual_Single_Flick: return "flick_note";
        case Wavy: return "wavy_note";
        case Trace_Tile: return "trace_note";
        case All_Lane_Strong: return "all_lane_strong_note";
        case Spam: return "spam_note";
        case All_Lane_Flick: return "all_lane_flick_note";
        default: return "unknown_note_type";
    }
}

AnalyticsParameters OfDifficultyPopup(const ConfigSongDataItem& song, const std::string& location) {
    return {{"song_id", song.IdToString()}, {"song_name", song.songName}, {"detailed_song_location", location}};
}

void LogThreeStarReplay(const char* event, const ConfigSongDataItem& song) {
    if (AnalyticsHelper::IsPlayed3Stars(song))
        AnalyticsHelper::LogPairs(event, {{"id", song.id}, {"no", song.indexInList}});
}
void LogReplay(const char* event, int indexSong, const ConfigSongDataItem& song) {
    if (Player().GetSongData(&song)) AnalyticsHelper::LogPairs(event, {{"no", indexSong}, {"id", song.id}});
}

}  // namespace

// --- choosing

void AnalyticsHelper::LogSongImpression(Song song, Text detailedLoc, Text songMode) {
    SongEvent("song_impression", song, songMode, detailedLoc).Log();
}
void AnalyticsHelper::LogSongPreview(Song song) {
    AnalyticsParameters parameters{{"song_id", song.id}, {"song_name", song.songName}};
    const std::string mode = GetModeLog(song);
    if (mode == "normal" || mode == "recommended_result") parameters.Add("No", song.indexInList);
    LogAnalyticDic("song_preview", std::move(parameters));
}
void AnalyticsHelper::LogSongCardClick(Song song, Text songMode) {
    SongEvent("song_card_click", song, songMode).Log();
    CheckSetup("song_card_click");
}
void AnalyticsHelper::LogSongClick(Song song, Text songMode) {
    SongEvent("song_click", song, songMode).Difficulty().Log();
    CheckSetup("song_click");
}
void AnalyticsHelper::LogMultiDiffPopupImpression(Song song, Text detailedSongLocation) {
    LogAnalyticDic("multi_diff_popup_impression", OfDifficultyPopup(song, detailedSongLocation));
}
void AnalyticsHelper::LogMultiDiffPopupClick(Song song, Text detailedSongLocation, Text option) {
    SongEvent("multi_diff_popup_click", song, OfDifficultyPopup(song, detailedSongLocation))
        .With("option", option)
        .Log();
}
void AnalyticsHelper::LogSongNextOnboarding(Song song) {
    SongEvent("FN_next_song_after_tutorial", song, "normal").Genre().Log();
}
void AnalyticsHelper::LogSongReplay3StarsMM(Song song) {
    LogThreeStarReplay("Song_replay_3stars_songlist_normal", song);
}
void AnalyticsHelper::LogSongReplay3StarsResult(Song song) {
    LogThreeStarReplay("Song_replay_3stars_result_normal", song);
}
void AnalyticsHelper::LogSongReplayMM(bool isNormal, int indexSong, Song song) {
    LogReplay(isNormal ? "Song_replay_songlist_normal" : "Song_replay_songlist_special", indexSong, song);
}
void AnalyticsHelper::LogSongReplayResult(bool isNormal, int indexSong, Song song) {
    LogReplay(isNormal ? "Song_replay_result_normal" : "Song_replay_result_special", indexSong, song);
}
void AnalyticsHelper::LogNormalSongPurchase(Text songName, bool isDiscountSong, Text from, bool byRuby) {
    const char* source = !byRuby ? "Coin" : isDiscountSong ? "discount" : "fullprice";
    LogPairs("Normal song purchase",
             {{"song_name", songName}, {"source", source}, {"from", from.empty() ? engine::Any() : from}});
}

// --- starting

void AnalyticsHelper::LogSongStart(Song song, Text songMode) {
    if (GetAccumulatedCount("song_ap") == 7) LogAFAnalyticNotDic("Song_ap_min_6");
    SongEvent("song_ap", song, songMode).Genre().Category().Difficulty().Log();
    const int start = Increase("pref_song_start_counter", 1) - 1;
    if (start <= 10) LogAFAnalytic("song_start_" + std::to_string(start), "", "");
    if (TheFacade().hasInstallTracker) platform::InstallTracker::FireEvent("song_start");
    GlobalService::GetSongStartTotal(true);
    LogSongStartUnique(song, songMode);
    if (song.IsSongRecommend) LogSongStartUniqueRecommend(song);
}
void AnalyticsHelper::LogEventSongAP(Song song, bool isRevivePackageShown) {
    SongEvent("song_ap", song, "normal")
        .With("revive_package", isRevivePackageShown ? "true" : "false")
        .Difficulty()
        .Log();
}
void AnalyticsHelper::LogSongStartUnique(Song song, Text songMode) {
    if (WasPlayed(song)) return;
    GlobalService::GetSongStartUnique(true);
    SongEvent("song_unlock", song, songMode).Difficulty().Log();
}
void AnalyticsHelper::LogSongStartUnique(bool isNormal, Song song) {
    if (isNormal) return;
    const int quantity = GlobalService::GetSongStartUniqueSpecial();
    if (Player().IsTutorialDone() && Player().GetSongData(&song)) return;
    LogNormalAnalytic("Song_start_unique_special", "quantity", quantity);
}
void AnalyticsHelper::LogSongStartUniqueRecommend(Song song) {
    if (Player().IsTutorialDone() && WasPlayed(song)) return;
    LogNormalAnalytic("Song_start_unique_recommend", "quantity",
                      GlobalService::GetSongStartUniqueRecommend(song.IsSongRecommend));
}
void AnalyticsHelper::LogSongTapStart(Song song, Text songMode) {
    SongEvent event("song_start", song, songMode);
    event.Genre().Category().WithAny("difficulty", song.difficulty).Theme().KeepForFever().Log();
}
void AnalyticsHelper::LogSongTapStartUnique(Song song, Text songMode) {
    SongEvent("unique_song_start", song, songMode).Genre().Category().KeepForFever().Log();
}

// --- playing

void AnalyticsHelper::Log_Me_Start(Song song, Text songMode) {
    const int plays = Increase("me_start");
    LogMilestone(plays == 4, 1, "aha", "AHA");
    LogMilestone(plays == 7, 6, "habit", "HABIT");
    SongEvent("me_start", song, songMode).Theme().Difficulty().Log();
}
void AnalyticsHelper::LogFeverEvent(double timeStart) {
    FacadeState& facade = TheFacade();
    if (!facade.cacheParamSongs) return;
    AnalyticsParameters& parameters = *facade.cacheParamSongs;
    parameters.Remove("placement");
    parameters.Remove("detailed_song_location");
    if (const engine::Any* count = parameters.Find("accumulated_count")) {
        parameters["song_accumulated_count"] = *count;
        parameters.Remove("accumulated_count");
    }
    parameters["time_start"] = static_cast<float>(timeStart - facade.timeWhenSongStart);
    parameters["time_end"] = static_cast<float>(engine::TheClock().Real() - facade.timeWhenSongStart);
    LogAnalyticDic("fever_mode", parameters);
}

// --- losing

void AnalyticsHelper::LogSongFail(Song song, bool ableToRevive, Text obstacleType, Text songMode, Text reviveType,
                                  const NoteData* failedNote) {
    TheFacade().failedNoteType = NoteTypeOf(failedNote);
    SongEvent event("song_fail", song, songMode);
    event.Progress().Score().Playtime().LastNote().NoteType().ShareHeard(GetTotalNotes());
    event.With("obstacle_type", obstacleType).With("able_to_revive", ableToRevive ? "yes" : "no");
    event.With("revive_type", reviveType).Difficulty().Theme().Log();
    if (!Player().IsTutorialDone()) LogPairs("song_fail_tutorial");
}
void AnalyticsHelper::LogSongFailOptionClick(Song song, Text optionType, Text songMode) {
    constexpr const char* kName = "song_fail_option_click";
    SongEvent event(kName, song, BuildSongAnalyticsParams(kName, song, songMode));
    event.With("action", optionType).Playtime().Progress().Theme().Log();
}
void AnalyticsHelper::LogEventSongReviveImpression(Song song, Text songMode, Text reviveType) {
    if (GetAccumulatedCount("song_revive_impression") == 8) LogAFAnalyticNotDic("song_revive_impression_min_7");
    SongEvent event("song_revive_impression", song, songMode);
    event.Progress().Playtime().With("revive_type", reviveType).Difficulty().Theme().Log();
}
void AnalyticsHelper::LogEventSongReviveImpressionSafetyNet(Song song, Text songMode) {
    SongEvent("song_revive_impression_free", song, songMode).Log();
}
void AnalyticsHelper::LogEventSongReviveClick(Song song, int numContinue, bool isClickedSuccess, Text songMode,
                                              Text reviveType) {
    SongEvent event("song_revive_click", song, songMode);
    event.With("count", numContinue + 1).Playtime().Progress().With("revive_type", reviveType).Difficulty();
    event.With("result", isClickedSuccess ? "success" : "fail").Theme().Log();
}
void AnalyticsHelper::LogEventSongRevive(Song song, int numContinue, Text songMode, Text reviveType) {
    SongEvent event("song_revive", song, songMode);
    event.With("count", numContinue + 1).Playtime().Progress().With("revive_type", reviveType).Difficulty();
    event.LastNote().NoteType().Theme().Log();
}
void AnalyticsHelper::LogEventSongReviveSafetyNet(Song song, int numContinue, Text songMode) {
    SongEvent("song_revive_free", song, songMode).With("count", numContinue + 1).With("by", "diamond").Playtime().Log();
}

// --- ending

void AnalyticsHelper::LogSongEnd3Stars(Song song, Text songMode) {
    Increase("song_end_normal");
    SongEvent("song_end", song, songMode).Playtime().Difficulty().Log();
}
void AnalyticsHelper::LogSongEndUnique3Starts(Song song, Text songMode) {
    Increase("song_end_unique");
    SongEvent("unique_song_end", song, songMode).Playtime().Log();
}
void AnalyticsHelper::LogSongEndlessMode(Song song, Text enterEndless, Text songMode) {
    SongEvent("song_endless_mode", song, songMode).With("enter_endless", enterEndless).Playtime().Log();
}
void AnalyticsHelper::LogSongResult(Song song, Text songMode) {
    if (GlobalService::IsNewUser()) {
        GlobalService& session = GlobalService::Instance();
        if (session.isInTutorialNewUser) LogPairs("fn_song_end_tutorial_v2");
        else session.isInChartList = false;
    }
    Increase("song_result");
    SongEvent event("song_result", song, GetSongResultParams(song, songMode, "song_result"));
    event.Difficulty().With("best_streak_count", TheCounter().perfect_streak).Log();
    if (song.IsSongRecommend) LogNormalAnalytic("Song_end_recommend", "time_played", TextOf(TheCounter().time_played));
    ThePreferences().Delete("PREF_FORCE_CLOSE_SONG_RESULT");
    ThePreferences().Save();
}
void AnalyticsHelper::Log_Me_Result(Song song, int, float, int, Text songMode) {
    Increase("me_result");
    const auto& session = GlobalService::Instance().CurrentSessionSongPlay();
    SongEvent event("me_result", song, songMode);
    event.Progress().Score().Playtime().LastNote().ShareHeard(session ? session->NoteCount : 0).Log();
}

}  // namespace game
