#include "game/session/loading/LoadingEvents.h"

#include "engine/time/Clock.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {
namespace {

void Log(const char* event, AnalyticsParameters parameters) {
    AnalyticsHelper::LogGameSessionLoadingEvent(event, std::move(parameters));
}

}  // namespace

LoadingEvents::LoadingEvents(const ConfigSongDataItem& song)
    : id_(song.IdToString()), zrmId_(song.zrmID), name_(song.songName) {}

void LoadingEvents::BeginStep() { since_ = engine::TheClock().Real(); }

AnalyticsParameters LoadingEvents::Song(const char* from) const {
    return {{"from", from}, {"song_id", id_}, {"song_zrm_id", zrmId_}, {"song_name", name_}};
}
AnalyticsParameters LoadingEvents::Timed(bool isLocal) const {
    AnalyticsParameters parameters = Song(isLocal ? "local" : "online");
    parameters.Add("time_download", static_cast<float>(engine::TheClock().Real() - since_));
    return parameters;
}

void LoadingEvents::Step(const char* event) const { Log(event, Song("s3")); }
void LoadingEvents::Fetched(const char* event, bool isLocal) const {
    AnalyticsParameters parameters = Timed(isLocal);
    if (event == std::string_view("get_midi_success_s3")) parameters.Add("type", Type());
    Log(event, std::move(parameters));
}
void LoadingEvents::Missed(const char* event, bool isLocal) const { Log(event, Timed(isLocal)); }

void LoadingEvents::ParseStarted() const {
    AnalyticsParameters parameters = Song("s3");
    parameters.Add("type", Type());
    Log("parse_midi_start", std::move(parameters));
}
void LoadingEvents::Parsed(const std::string& parser, double milliseconds) const {
    AnalyticsParameters parameters = Song("s3");
    parameters.Add("type", Type());
    if (!parser.empty()) {
        parameters.Add("paser", parser);
        parameters.Add("duration", std::to_string(static_cast<std::int64_t>(milliseconds)) + ".00ms");
    }
    Log("parse_midi_success", std::move(parameters));
}
void LoadingEvents::NotParsed(const std::string& parser, const std::string& error) const {
    AnalyticsParameters parameters = Song("s3");
    parameters.Add("type", Type());
    parameters.Add("parser", parser);
    parameters.Add("error", error);
    Log("parse_midi_fail", std::move(parameters));
}

void LoadingEvents::OfNewUser(const char* event, bool tellsFrom) {
    if (!GlobalService::IsNewUser() || PlayerDataService::Instance().IsTutorialDone()) return;
    Log(event, tellsFrom ? AnalyticsParameters{{"from", "onboarding"}} : AnalyticsParameters());
}

void LoadingEvents::MidiMissing(const std::string& reason) const {
    if (GlobalService::Instance().playmode != GAME_PLAY_MODE::NORMAL) return;
    AnalyticsHelper::LogAnalyticDic("get_midi_fail", {{"song_name", name_}, {"reason", reason}});
}
void LoadingEvents::Mp3Missing(const std::string& reason) const {
    if (GlobalService::Instance().playmode != GAME_PLAY_MODE::NORMAL) return;
    AnalyticsHelper::LogAnalyticDic("get_mp3_fail", {{"song_name", name_}, {"reason", reason}});
}

}  // namespace game
