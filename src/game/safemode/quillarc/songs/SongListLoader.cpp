#include "game/safemode/quillarc/songs/SongListLoader.h"

#include "engine/base/Log.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/files/Resources.h"
#include "engine/web/WebRequest.h"
#include "game/safemode/quillarc/events/EventManager.h"

namespace game::quillarc {
namespace {

constexpr float kPatience = 10;  // seconds

struct Column {
    const char* name;
    std::string SongInfo::* field;
};
constexpr Column kColumns[] = {
    {"ID", &SongInfo::id},
    {"SongName", &SongInfo::songName},
    {"ArtistName", &SongInfo::author},
    {"Mp3File", &SongInfo::urlAudioFile},
    {"Midi", &SongInfo::urlNoteData},
    {"CoverImage", &SongInfo::urlCover},
    {"genre", &SongInfo::genre},
};

}  // namespace

void SongListLoader::OnFirstFrame() {
    if (loadMode == LoadMode::FromResources) LoadFromResources();
    else DownloadSongList(url);
}

// Without any songs nobody would lift the loading cover, and the player could not even leave.
void SongListLoader::LoadFromResources() {
    if (const auto text = engine::TheResources().Read(resourcePath)) ParseSongList(*text);
    else engine::LogError("Song list not found in Resources at: " + resourcePath);
    if (Songs.empty()) EventManager::Publish(GameEvent::InitSceneComplete);
}

engine::Task<> SongListLoader::DownloadSongList(std::string address) {
    const engine::WebRequestRef request = engine::WebRequest::Get(std::move(address));
    request->SetTimeout(kPatience);
    co_await request->Send();
    if (request->Succeeded()) ParseSongList(request->Text());
    else engine::LogError("Download failed: " + request->Error());
    if (Songs.empty()) LoadFromResources();
}

void SongListLoader::ParseSongList(std::string_view rawData) {
    const SongList songs = Read(rawData);
    Songs.insert(Songs.end(), songs.begin(), songs.end());
    if (!songs.empty()) EventManager::Publish(GameEvent::LoadSongListComplete, Songs);
}

SongList SongListLoader::Read(std::string_view rawData) {
    const std::vector<std::string> lines =
        engine::Split(engine::Replace(rawData, "\r", "\n"), "\n", engine::EmptyParts::Drop);
    if (lines.size() < 2) return {};
    SongList songs;
    std::map<std::string, std::size_t> places;
    const std::vector<std::string> names = engine::Split(lines.front(), "\t");
    for (std::size_t i = 0; i < names.size(); ++i) places.try_emplace(engine::Trim(names[i]), i);
    for (std::size_t row = 1; row < lines.size(); ++row) {
        const std::vector<std::string> cells = engine::Split(lines[row], "\t");
        auto song = std::make_shared<SongInfo>();
        for (const Column& column : kColumns) (*song).*column.field = GetCol(cells, places, column.name);
        engine::Log(song->id);
        songs.push_back(std::move(song));
    }
    return songs;
}

std::string SongListLoader::GetCol(const std::vector<std::string>& cols, const std::map<std::string, std::size_t>& map,
                                   const std::string& key) {
    const auto place = map.find(key);
    return place == map.end() || place->second >= cols.size() ? "" : cols[place->second];
}
int SongListLoader::ParseInt(std::string_view text) { return engine::ParseNumber<int>(text).value_or(0); }
float SongListLoader::ParseFloat(std::string_view text) { return engine::ParseNumber<float>(text).value_or(0); }
bool SongListLoader::ParseBool(std::string_view text) {
    const std::string word = engine::ToLower(engine::Trim(text));
    return word == "1" || word == "true";
}

}  // namespace game::quillarc
