// "do friends song ID" opens a song's ranking.
#include "engine/host/ScriptCommands.h"
#include "game/config/ConfigManager.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

void Friends(std::span<const std::string> words) {
    if (words.size() == 2 && words[0] == "song") {
        const SongPtr song =
            ConfigManager::Instance().configSongData()->GetSongDataItemById(engine::NumberIn(words[1]));
        SV_Root::Instance().LoadScreen(PopupID::LeaderboardPopup, song);
    } else {
        throw std::runtime_error("friends song ID");
    }
}

AT_LOAD(engine::AddScriptCommand("friends", &Friends));

}  // namespace
}  // namespace game
