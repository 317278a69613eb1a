#pragma once
#include <deque>

#include "game/kit/utilities/AnalyticsMiddlewarePipeline.h"

namespace game {

struct ConfigSongDataItem;
struct NoteData;

// Tells analytics what happened. The journal notes it.
struct AnalyticsHelper {
    static void LogAnalyticDic(const std::string& event, const AnalyticsParameters& parameters);
    static void LogNormalAnalytic(const std::string& event, const std::string& parameter, engine::Any value);
    static void AddFirebaseUserProperties(const std::string& name, const std::string& value);
    static void LogScreenView(const std::string& screenName);
    static void AddFirebaseSegmentTimeEnd();  // the time of a play is no longer measured
    static void LogOpenScene(const std::string& sceneName);

    static void LogNormal(const std::string& event) { LogEventWithAccummulatedUpdate(event, {}); }

    // --- counted events: the count of those before is kept for good, and told with the event
    static int GetAccumulatedCount(const std::string& event, int defaultValue = 1);
    static void SetAccummulatedCount(const std::string& event, int count);
    static void LogEventWithAccummulatedUpdate(const std::string& event, AnalyticsParameters parameters);
    // Counts in a preference, from 1, and tells only of the milestones: "song_revive_9".
    static void LogEventWithNumber(const std::string& event, const std::string& prefKey,
                                   std::span<const int> milestones, const AnalyticsParameters& parameters);
    static constexpr std::array LOG_CONTINUE_CLICK_LIST{9, 12};

    // What players do from looking for a song of their own until they have played it: the steps still to be told.
    static std::deque<std::string>& UploadLocalContent();

    // --- loading a song: its events share an id, until the next load
    static void ResetGameSessionLoadingEvent();
    static void LogGameSessionLoadingEvent(const std::string& event, AnalyticsParameters parameters);
    static void LogLoadingResult(const std::string& loadingType, const ConfigSongDataItem& song, float time,
                                 const std::string& result);

    // --- a song
    static void LogSongStart(const ConfigSongDataItem& song,
                             const std::string& songMode);  // it waits for its first tap
    static void LogSongTapStart(const ConfigSongDataItem& song, const std::string& songMode);
    static void LogSongTapStartUnique(const ConfigSongDataItem& song, const std::string& songMode);
    static void Log_Me_Start(const ConfigSongDataItem& song, const std::string& songMode);  // 15 seconds were played
    static void LogSongEnd3Stars(const ConfigSongDataItem& song, const std::string& songMode);
    static void LogSongEndUnique3Starts(const ConfigSongDataItem& song, const std::string& songMode);  // the first time
    static void LogEventSongReviveSafetyNet(const ConfigSongDataItem& song, int numContinue,
                                            const std::string& songMode);
    static void LogFeverEvent(double timeStart);  // it is over; real seconds
    static void LogSongClick(const ConfigSongDataItem& song, const std::string& songMode);
    static void LogSongReplay3StarsMM(const ConfigSongDataItem& song);  // from a list; only when it has three
    static void LogSongReplayMM(bool isNormal, int indexSong, const ConfigSongDataItem& song);  // only with a record
    static void LogSongPreview(const ConfigSongDataItem& song);
    static std::string GetModeLog(const ConfigSongDataItem& song);  // how the player came to it
    static void LogSongResult(const ConfigSongDataItem& song, const std::string& songMode);
    static void Log_Me_Result(const ConfigSongDataItem& song, int score, float percentComplete, int coinReward,
                              const std::string& songMode);
    static void LogSongEndlessMode(const ConfigSongDataItem& song, const std::string& enterEndless,
                                   const std::string& songMode);
    static void LogEventSongRevive(const ConfigSongDataItem& song, int numContinue, const std::string& songMode,
                                   const std::string& reviveType);
    static void LogEventSongReviveImpression(const ConfigSongDataItem& song, const std::string& songMode,
                                             const std::string& reviveType);
    static void LogEventSongReviveImpressionSafetyNet(const ConfigSongDataItem& song, const std::string& songMode);
    static void LogEventSongReviveClick(const ConfigSongDataItem& song, int numContinue, bool isClickedSuccess,
                                        const std::string& songMode, const std::string& reviveType);
    static void LogSongFail(const ConfigSongDataItem& song, bool ableToRevive, const std::string& obstacleType,
                            const std::string& songMode, const std::string& reviveType, const NoteData* failedNote);
    static void LogSongFailOptionClick(const ConfigSongDataItem& song, const std::string& optionType,
                                       const std::string& songMode);
    static void LogMultiDiffPopupImpression(const ConfigSongDataItem& song, const std::string& location);

    // --- sheets of songs and albums, fetched over the air
    static void LogSongListOTACheck(const std::string& event, bool hasChanged);
    static void LogSongListOTALoadStart(const std::string& event, const std::string& url);
    static void LogSongListOTALoadSuccess(const std::string& event, const std::string& url, float duration);
    static void LogSongListFallback(const std::string& failedURL, const std::string& fallbackURL,
                                    const std::string& reason, std::int64_t errorCode);
    static void LogAlbumOTACheck(bool hasChanged) { LogSongListOTACheck("check_album_ota", hasChanged); }
    static void LogAlbumOTALoadStart(const std::string& url) { LogSongListOTALoadStart("album_ota_load_start", url); }
    static void LogAlbumOTALoadSuccess(const std::string& url, float duration);
};

}  // namespace game
