// For play scripts: "do songs" writes into the log who may play which song.
#include <fmt/format.h>

#include "engine/host/ScriptCommands.h"
#include "game/config/ConfigManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/records/PlayerSongModel.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/unlock/SongUnlockRule.h"

namespace game {
namespace {

void ReportSongs(std::span<const std::string>) {
    const auto& songs = ConfigManager::Instance().configSongData();
    if (!songs) throw std::runtime_error("there are no songs yet");
    const PlayerSongModel byVideo(0, 0, 0, PlayerSongModel::kNeverPlayed, 0, true, "");
    const std::pair<const char*, SongOwnership> players[] = {
        {"level 0", {}}, {"level 5", {.level = 5}}, {"bought", {.isBought = true}}, {"video", {.record = &byVideo}}};
    LogV2::Log("songs", fmt::format("{} songs", songs->count()), true);
    for (const SongPtr& song : songs->records) {
        std::string line = fmt::format("{:>4} {:<32} unlock {:>2}", song->id, song->songName, song->levelUnlock);
        for (const auto& [name, owned] : players) {
            line += fmt::format("  {}: {}", name, IsUnlocked(*song, owned) ? "open  " : "locked");
        }
        LogV2::Log("songs", line, true);
    }
}

const bool added = engine::AddScriptCommand("songs", &ReportSongs);

}  // namespace
}  // namespace game
