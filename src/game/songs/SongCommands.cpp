// What play scripts may do with songs.
//
//     do songs           writes into the log who may play which
//     do earn 4 3 1      the player has three stars and a crown in song 4
//     do own 1           the player has all songs but so many of the locked ones
//     do played 4 2 9    the player has played these, the latest last
//     do play 4          starts it behind its transition
#include <fmt/format.h>

#include "engine/host/ScriptCommands.h"
#include "game/config/ConfigManager.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/unlock/SongUnlockRule.h"
#include "game/songs/unlock/SongUtilities.h"

namespace game {
namespace {

using Words = std::span<const std::string>;

const ConfigSongData& MainSongs() {
    const auto& songs = ConfigManager::Instance().configSongData();
    if (!songs) throw std::runtime_error("there are no songs yet");
    return *songs;
}
int NumberAt(Words words, std::size_t place) { return place < words.size() ? engine::NumberIn(words[place]) : 0; }
SongPtr NamedSong(Words words) {
    if (SongPtr song = MainSongs().GetSongDataItemById(NumberAt(words, 0))) return song;
    throw std::runtime_error("there is no such song");
}

void ReportSongs(Words) {
    const PlayerSongModel byVideo(0, 0, 0, PlayerSongModel::kNeverPlayed, 0, true, "");
    const std::pair<const char*, SongOwnership> players[] = {
        {"level 0", {}}, {"level 5", {.level = 5}}, {"bought", {.isBought = true}}, {"video", {.record = &byVideo}}};
    LogV2::Log("songs", fmt::format("{} songs", MainSongs().count()), true);
    for (const SongPtr& song : MainSongs().records) {
        std::string line = fmt::format("{:>4} {:<32} unlock {:>2}", song->id, song->songName, song->levelUnlock);
        for (const auto& [name, owned] : players) {
            line += fmt::format("  {}: {}", name, IsUnlocked(*song, owned) ? "open  " : "locked");
        }
        LogV2::Log("songs", line, true);
    }
}

void Earn(Words words) {
    const SongPtr song = NamedSong(words);
    PlayerDataService::Instance().GetPlayerData().SetSongData(*song, false, UNLOCK_METHOD::NORMAL);
    PlayerDataService::Instance().GetPlayerData().UpdateSongDataScore(song->id, NumberAt(words, 2), NumberAt(words, 1),
                                                                      0, false, song->zrmID);
    MessageBus::Announce({MessageBusType::SongListChanged, {}});
}

void Own(Words words) {
    int left = NumberAt(words, 0);
    for (const SongPtr& song : MainSongs().records) {
        if (!SongUtilities::CanBeGiven(*song) || left-- > 0) continue;
        PlayerDataService::Instance().GetPlayerData().SetSongData(*song, false, UNLOCK_METHOD::NORMAL);
    }
    PlayerDataService::Instance().ForceSave(true);
    MessageBus::Announce({MessageBusType::SongListChanged, {}});
}

void HavePlayed(Words words) {
    PlayerDataModel& player = PlayerDataService::Instance().GetPlayerData();
    for (std::size_t place = 0; place < words.size(); ++place) {
        const SongPtr song = NamedSong(words.subspan(place));
        player.UpdateSongDataScore(song->id, 0, 1, 100, false, song->zrmID);
        player.MarkSongPlayed(song->id, song->zrmID);
        PlayerDataService::Instance().AddSongPlayed(song->id, song->zrmID);
        for (SongHistoryData& play : player.listSongPlayed) play.lastTimePlayed -= 60;
    }
    MessageBus::Announce({MessageBusType::SongListChanged, {}});
}

void Play(Words words) { StartPlay(NamedSong(words), {.from = "home", .transition = PlayTransition::Cover}); }

AT_LOAD(engine::AddScriptCommand("songs", &ReportSongs) && engine::AddScriptCommand("earn", &Earn) &&
        engine::AddScriptCommand("own", &Own) && engine::AddScriptCommand("played", &HavePlayed) &&
        engine::AddScriptCommand("play", &Play));

}  // namespace
}  // namespace game
