#include "game/session/loading/LoadingEvents.h"

#include "engine/time/Clock.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/sdk/playback/ZrmAnalyticsHelper.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {
namespace {

void Log(const char* event, AnalyticsParameters parameters) {
    AnalyticsHelper::LogGameSessionLoadingEvent(event, std::move(parameters));
}

// The way to a new player's first song is followed more closely.
void LogOfNewUser(const char* event, AnalyticsParameters parameters = {{"from", "onboarding"}}) {
    if (GlobalService::IsNewUser() && !PlayerDataService::Instance().IsTutorialDone()) {
        Log(event, std::move(parameters));
    }
}

AnalyticsParameters With(AnalyticsParameters parameters, const AnalyticsParameters& more) {
    for (const auto& [name, value] : more) parameters[name] = value;
    return parameters;
}

}  // namespace

LoadingEvents::LoadingEvents(const ConfigSongDataItem& song)
    : id_(song.IdToString()), zrmId_(song.zrmID), name_(song.songName) {}

AnalyticsParameters LoadingEvents::Song(const char* from) const {
    return {{"from", from}, {"song_id", id_}, {"song_zrm_id", zrmId_}, {"song_name", name_}};
}
AnalyticsParameters LoadingEvents::Timed() const {
    const auto seconds = static_cast<float>(engine::TheClock().Real() - since_);
    return With(Song(isLocal ? "local" : "online"), {{"time_download", seconds}});
}
AnalyticsParameters LoadingEvents::Typed(AnalyticsParameters parameters) const {
    return With(std::move(parameters), {{"type", isBlueprint ? "blueprintv4" : "midi"}});
}

// --- the chart

void LoadingEvents::ChartAsked() {
    since_ = engine::TheClock().Real();
    LogOfNewUser("load MP3", {});
    LogOfNewUser("FN Tutorial In Gameplay");
    Log("get_midi_start", Song("s3"));
    LogOfNewUser("FN Tutorial Decypt Data");
}
void LoadingEvents::ChartCame() const { Log("get_midi_success_s3", Typed(Timed())); }
void LoadingEvents::ChartOutOfReach() const { Log("get_midi_fail_s3", With(Timed(), {{"time_download", 0}})); }
void LoadingEvents::ChartFailed() const {
    ZrmAnalyticsHelper::GetMIDIFail(name_, "fail_to_downloaded_from_server");
    Log("get_midi_fail_s3", Timed());
}

void LoadingEvents::ParseStarted() const { Log("parse_midi_start", Typed(Song("s3"))); }
void LoadingEvents::Parsed(const std::string& parser, double seconds) const {
    const std::string duration = std::to_string(static_cast<std::int64_t>(seconds * 1000)) + ".00ms";
    Log("parse_midi_success", With(Typed(Song("s3")), {{"paser", parser}, {"duration", duration}}));
}
void LoadingEvents::BlueprintBuilt() const { Log("parse_midi_success", Typed(Song("s3"))); }
void LoadingEvents::NotParsed(const std::string& parser, const std::string& error) const {
    Log("parse_midi_fail", With(Typed(Song("s3")), {{"parser", parser}, {"error", error}}));
}

// --- the sound

void LoadingEvents::AudioAsked() {
    since_ = engine::TheClock().Real();
    LogOfNewUser("FN Tutorial Loaded Midi");
    Log("get_mp3_start", Song("s3"));
}
void LoadingEvents::AudioCame() const { Log("get_mp3_success_s3", Timed()); }
void LoadingEvents::AudioOutOfReach() const {
    ZrmAnalyticsHelper::GetMp3Fail(name_, "connection_status_is_disconnected");
    AudioFailed();
}
void LoadingEvents::AudioTryFailed(const std::string& error) {
    ZrmAnalyticsHelper::GetMp3Fail(name_, error);
    since_ = engine::TheClock().Real();
    AnalyticsParameters parameters = Timed();
    parameters.Remove("song_name");
    Log("get_mp3_fail_s3", std::move(parameters));
}
void LoadingEvents::AudioFailed() const { Log("get_mp3_fail_s3", Timed()); }
void LoadingEvents::AudioDoesNotFit() const { ZrmAnalyticsHelper::GetMp3Fail(name_, "over_load_hard_disk"); }

void LoadingEvents::Finished() const { LogOfNewUser("FN Tutorial Loaded MP3"); }

}  // namespace game
