// What analytics hears of a song: from loading it to its end.
#include "engine/files/Preferences.h"
#include "engine/host/Device.h"
#include "engine/time/Clock.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/charts/NoteData.h"
#include "game/config/ConfigManager.h"
#include "game/kit/utilities/Guid.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {
namespace {

// Empty until the first event of a load.
std::string& LoadingSession() { return GlobalService::Instance().currentSessionSongLoading; }

// The tap that began the song, for what is told of it later.
struct FirstTap {
    // Held as a copy, so later events do not need the song item itself.
    AnalyticsParameters song;
    double time = 0;  // real seconds
};
// Overwritten by each tap-start event, so LogFeverEvent refers to the latest one.
engine::PerRun<std::optional<FirstTap>> firstTap;

std::string InternetStatus() {
    switch (engine::TheDevice().network) {
        case engine::Network::None: return "Offline";
        case engine::Network::Mobile: return "DataNetwork";
        // Any network kind other than the two above is reported as Wifi.
        default: return "Wifi";
    }
}

// The id comes from GetCorrectSongId, while the loading, preview and replay events take theirs
// from IdToString or the id field. Keep that in mind when matching events by song.
AnalyticsParameters Of(const ConfigSongDataItem& song, const std::string& songMode) {
    return {{"song_id", song.GetCorrectSongId()}, {"song_name", song.songName}, {"song_mode", songMode}};
}

}  // namespace

void AnalyticsHelper::LogScreenView(const std::string& screenName) {
    LogAnalyticDic("screen_view", {{"screen_view", screenName}});
}
void AnalyticsHelper::LogOpenScene(const std::string& sceneName) {
    LogAnalyticDic("Open scene", {{"scene Name", sceneName}});
}

int AnalyticsHelper::GetAccumulatedCount(const std::string& event, int defaultValue) {
    // The default is returned but not stored, so asking for a count does not change it.
    return engine::ThePreferences().Int("accumulated_count_" + event, defaultValue);
}
void AnalyticsHelper::SetAccummulatedCount(const std::string& event, int count) {
    engine::ThePreferences().SetInt("accumulated_count_" + event, count);
}
// The event carries the count from before this call: with 4 stored, it reports 4 and leaves 5 for
// the next time.
void AnalyticsHelper::LogEventWithAccummulatedUpdate(const std::string& event, AnalyticsParameters parameters) {
    const int count = GetAccumulatedCount(event);
    // A count given by the caller takes precedence in the event, but the stored one still goes up.
    if (!parameters.Has("accumulated_count")) parameters.Add("accumulated_count", count);
    SetAccummulatedCount(event, count + 1);
    LogAnalyticDic(event, parameters);
}
// Sends the event at chosen counts, with the count in its name. With milestones 1 and 10, the
// first call sends the name with "_1", the next eight send nothing and the tenth sends it with
// "_10". A missing preference counts as 1.
void AnalyticsHelper::LogEventWithNumber(const std::string& event, const std::string& prefKey,
                                         std::span<const int> milestones, const AnalyticsParameters& parameters) {
    const int count = engine::ThePreferences().Int(prefKey, 1);
    if (std::ranges::count(milestones, count) > 0) LogAnalyticDic(event + "_" + std::to_string(count), parameters);
    // Raised on every call, whether or not a milestone was met; otherwise the count would never
    // reach the next one.
    engine::ThePreferences().SetInt(prefKey, count + 1);
    engine::ThePreferences().Save();
}

// Emptying the id makes the next loading event start a new session.
void AnalyticsHelper::ResetGameSessionLoadingEvent() { LoadingSession().clear(); }
void AnalyticsHelper::LogGameSessionLoadingEvent(const std::string& event, AnalyticsParameters parameters) {
    // The id is created on first use and then shared by the events that follow, until the reset,
    // so that they can be tied to one load.
    if (LoadingSession().empty()) LoadingSession() = NewGuid();
    parameters.Add("loading_session_id", LoadingSession());
    LogAnalyticDic(event, parameters);
}
void AnalyticsHelper::LogLoadingResult(const std::string& loadingType, const ConfigSongDataItem& song, float time,
                                       const std::string& result) {
    constexpr const char* kFired = "is_fired_FN_loading_result";
    AnalyticsParameters parameters{{"loading_type", loadingType},         {"song_id", song.IdToString()},
                                   {"song_name", song.songName},          {"time", time},
                                   {"internet_status", InternetStatus()}, {"result", result}};
    // Unlike the function above, this does not create an id; a result reported without earlier
    // loading events goes out without one.
    if (!LoadingSession().empty()) parameters.Add("loading_session_id", LoadingSession());
    // Read before the flag is set. The flag lies in the preferences, so the first result ever
    // recorded there, whatever its outcome, gets the FN name and later ones, in later runs too,
    // get the plain name.
    const bool isFirst = !engine::ThePreferences().Bool(kFired);
    engine::ThePreferences().SetBool(kFired, true);
    LogAnalyticDic(isFirst ? "FN_loading_result" : "loading_result", parameters);
}

// The first match wins, so the order of the tests is part of the result. A recommended song opened
// from the search tab is "search", not "dailymix", and a song from one of the packs is "album"
// even when songPlayFrom is set.
std::string AnalyticsHelper::GetModeLog(const ConfigSongDataItem& song) {
    using enum SongTypes;
    constexpr std::array kPacks{PACK_POPULAR, PACK_POPULAR_NOR, PACK, PACK_COIN, PACK_DIAMOND, PACK_VIDEO};
    const GlobalService& session = GlobalService::Instance();
    const MergeSceneType tab = ConfigManager::Instance().CurrentSceneType();
    // Depends on the order of the enum: a mode placed after DAILY_QUEST is reported as "normal"
    // before the tab or the song is looked at.
    if (session.playmode > GAME_PLAY_MODE::DAILY_QUEST) return "normal";
    if (session.IsChallengeMode()) return "challenge";
    if (session.playmode == GAME_PLAY_MODE::ONLINE) return "online";
    if (tab == MergeSceneType::SEARCH || tab == MergeSceneType::DISCOVERY) return "search";
    if (song.IsSongRecommend) return "dailymix";
    if (std::ranges::find(kPacks, song.Types_S()) != kPacks.end()) return "album";
    return session.songPlayFrom.empty() ? "normal" : session.songPlayFrom;
}

void AnalyticsHelper::LogSongPreview(const ConfigSongDataItem& song) {
    AnalyticsParameters parameters{{"song_id", song.id}, {"song_name", song.songName}};
    const std::string mode = GetModeLog(song);
    // The position in the list is added for these two modes alone. The second is not among the
    // literals of GetModeLog, so it can come only from songPlayFrom.
    if (mode == "normal" || mode == "recommended_result") parameters.Add("No", song.indexInList);
    LogAnalyticDic("song_preview", parameters);
}

void AnalyticsHelper::LogSongStart(const ConfigSongDataItem& song, const std::string& songMode) {
    LogEventWithAccummulatedUpdate("song_ap", Of(song, songMode));
}
// Remembers the tap with its time before logging, as the start from which LogFeverEvent measures.
// LogSongStart and Log_Me_Start leave that memory alone.
void AnalyticsHelper::LogSongTapStart(const ConfigSongDataItem& song, const std::string& songMode) {
    *firstTap = {Of(song, songMode), engine::TheClock().Real()};
    LogEventWithAccummulatedUpdate("song_start", Of(song, songMode));
}
// Does not test whether the start is unique; that is up to the caller. It has its own accumulated
// count, and it also replaces the remembered tap and its time.
void AnalyticsHelper::LogSongTapStartUnique(const ConfigSongDataItem& song, const std::string& songMode) {
    *firstTap = {Of(song, songMode), engine::TheClock().Real()};
    LogEventWithAccummulatedUpdate("unique_song_start", Of(song, songMode));
}
void AnalyticsHelper::Log_Me_Start(const ConfigSongDataItem& song, const std::string& songMode) {
    LogEventWithAccummulatedUpdate("me_start", Of(song, songMode));
}
void AnalyticsHelper::LogSongEnd3Stars(const ConfigSongDataItem& song, const std::string& songMode) {
    AnalyticsParameters parameters = Of(song, songMode);
    // Read from the shared counter at this moment, so the call has to come before the counter is
    // reset for another song. The same holds for the other events with a play time.
    parameters.Add("song_playtime", TheCounter().time_played);
    LogEventWithAccummulatedUpdate("song_end", std::move(parameters));
}
void AnalyticsHelper::LogSongEndUnique3Starts(const ConfigSongDataItem& song, const std::string& songMode) {
    // A song with 3 or more stars sends nothing, one with 2 or fewer goes on. If the stars looked
    // up here already include the present run, its first three-star end is not sent.
    if (PlayerDataService::Instance().GetTotalStarWithSongId(&song) > 2) return;
    AnalyticsParameters parameters = Of(song, songMode);
    parameters.Add("song_playtime", TheCounter().time_played);
    LogEventWithAccummulatedUpdate("unique_song_end", std::move(parameters));
}
void AnalyticsHelper::LogEventSongReviveSafetyNet(const ConfigSongDataItem& song, int numContinue,
                                                  const std::string& songMode) {
    AnalyticsParameters parameters = Of(song, songMode);
    // Turns the number of continues so far into the number of this one: 0 is reported as 1. The
    // other revive events with a count do the same.
    parameters.Add("count", numContinue + 1);
    parameters.Add("by", "diamond");
    parameters.Add("song_playtime", TheCounter().time_played);
    LogAnalyticDic("song_revive_free", parameters);
}
// Takes the present moment as the end of the fever, so it is to be called when the fever ends. The
// start must be on the same real-time clock as the tap. With a tap at 100, a start at 130 and the
// call at 138, it reports 30 and 38.
void AnalyticsHelper::LogFeverEvent(double timeStart) {
    // Without a remembered tap there is no song to name and no time to measure from, so nothing is
    // sent.
    if (!*firstTap) return;
    AnalyticsParameters parameters = (*firstTap)->song;
    // Subtracts in double and narrows afterwards, so the difference does not lose precision in a
    // long run.
    parameters.Add("time_start", static_cast<float>(timeStart - (*firstTap)->time));
    parameters.Add("time_end", static_cast<float>(engine::TheClock().Real() - (*firstTap)->time));
    LogAnalyticDic("fever_mode", parameters);
}

// Carries no accumulated count, in contrast to the start and end events.
void AnalyticsHelper::LogSongResult(const ConfigSongDataItem& song, const std::string& songMode) {
    LogAnalyticDic("song_result", Of(song, songMode));
}
void AnalyticsHelper::Log_Me_Result(const ConfigSongDataItem& song, int score, float percentComplete, int coinReward,
                                    const std::string& songMode) {
    AnalyticsParameters parameters = Of(song, songMode);
    parameters.Add("score", score);
    parameters.Add("percent_complete", percentComplete);
    parameters.Add("coin_reward", coinReward);
    LogAnalyticDic("me_result", parameters);
}
void AnalyticsHelper::LogSongEndlessMode(const ConfigSongDataItem& song, const std::string& enterEndless,
                                         const std::string& songMode) {
    AnalyticsParameters parameters = Of(song, songMode);
    parameters.Add("enter_endless", enterEndless);
    parameters.Add("song_playtime", TheCounter().time_played);
    LogAnalyticDic("song_endless_mode", parameters);
}
void AnalyticsHelper::LogEventSongRevive(const ConfigSongDataItem& song, int numContinue, const std::string& songMode,
                                         const std::string& reviveType) {
    AnalyticsParameters parameters = Of(song, songMode);
    parameters.Add("count", numContinue + 1);
    parameters.Add("song_playtime", TheCounter().time_played);
    parameters.Add("revive_type", reviveType);
    parameters.Add("difficulty", song.difficulty);
    // The number of tiles hit so far stands for the position of the last note.
    parameters.Add("song_last_note", TheCounter().tile_hit);
    LogAnalyticDic("song_revive", parameters);
}
void AnalyticsHelper::LogEventSongReviveImpression(const ConfigSongDataItem& song, const std::string& songMode,
                                                   const std::string& reviveType) {
    AnalyticsParameters parameters = Of(song, songMode);
    parameters.Add("revive_type", reviveType);
    LogAnalyticDic("song_revive_impression", parameters);
}
void AnalyticsHelper::LogEventSongReviveImpressionSafetyNet(const ConfigSongDataItem& song,
                                                            const std::string& songMode) {
    LogAnalyticDic("song_revive_impression_free", Of(song, songMode));
}
void AnalyticsHelper::LogEventSongReviveClick(const ConfigSongDataItem& song, int numContinue, bool isClickedSuccess,
                                              const std::string& songMode, const std::string& reviveType) {
    AnalyticsParameters parameters = Of(song, songMode);
    parameters.Add("count", numContinue + 1);
    parameters.Add("song_playtime", TheCounter().time_played);
    parameters.Add("revive_type", reviveType);
    parameters.Add("difficulty", song.difficulty);
    // Failed clicks are logged as well, so this event alone does not mean that the song went on.
    parameters.Add("result", isClickedSuccess ? "success" : "fail");
    LogAnalyticDic("song_revive_click", parameters);
}
void AnalyticsHelper::LogSongFail(const ConfigSongDataItem& song, bool ableToRevive, const std::string& obstacleType,
                                  const std::string& songMode, const std::string& reviveType,
                                  const NoteData* failedNote) {
    AnalyticsParameters parameters = Of(song, songMode);
    parameters.Add("able_to_revive", ableToRevive);
    parameters.Add("obstacle_type", obstacleType);
    parameters.Add("revive_type", reviveType);
    parameters.Add("song_playtime", TheCounter().time_played);
    // The note is optional: with a null pointer the parameter is left out. The type goes out as
    // its number, so renumbering that enum would change what the reported values mean.
    if (failedNote) parameters.Add("note_type", static_cast<int>(failedNote->type));
    LogAnalyticDic("song_fail", parameters);
    // Until the tutorial is done, a fail sends this second event on top of the first, with the
    // same parameters.
    if (!PlayerDataService::Instance().IsTutorialDone()) LogAnalyticDic("song_fail_tutorial", parameters);
}
void AnalyticsHelper::LogSongFailOptionClick(const ConfigSongDataItem& song, const std::string& optionType,
                                             const std::string& songMode) {
    AnalyticsParameters parameters = Of(song, songMode);
    parameters.Add("action", optionType);
    parameters.Add("song_playtime", TheCounter().time_played);
    LogAnalyticDic("song_fail_option_click", parameters);
}
void AnalyticsHelper::LogSongReplay3StarsMM(const ConfigSongDataItem& song) {
    // Fewer than three stars means that this is not a replay of a three-star song, so nothing is
    // sent.
    if (PlayerDataService::Instance().GetNumberOfStars(&song) < 3) return;
    LogAnalyticDic("Song_replay_3stars_songlist_normal", {{"id", song.id}, {"no", song.indexInList}});
}
void AnalyticsHelper::LogSongReplayMM(bool isNormal, int indexSong, const ConfigSongDataItem& song) {
    // A song for which the player has no data does not count as a replay and sends nothing.
    if (!PlayerDataService::Instance().GetSongData(&song)) return;
    LogAnalyticDic(isNormal ? "Song_replay_songlist_normal" : "Song_replay_songlist_special",
                   {{"no", indexSong}, {"id", song.id}});
}
void AnalyticsHelper::LogMultiDiffPopupImpression(const ConfigSongDataItem& song, const std::string& location) {
    LogAnalyticDic(
        "multi_diff_popup_impression",
        {{"song_id", song.IdToString()}, {"song_name", song.songName}, {"detailed_song_location", location}});
}

}  // namespace game
