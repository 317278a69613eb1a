// "do rank-up STARS": as after a song that brought so many stars to a player of level 2.
// "do friends song ID" opens a song's ranking.
#include "engine/host/ScriptCommands.h"
#include "game/config/ConfigManager.h"
#include "game/player/PlayerDataModel.h"
#include "game/social/LeaderboardServices.h"
#include "game/social/SocialHelpers.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

void RankUp(std::span<const std::string> words) {
    if (words.size() != 1) throw std::runtime_error("rank-up STARS");
    TheProfile().levelNew = std::max(TheProfile().levelNew, 2);
    LeaderboardServices::CheckForRankUpAfterGame(std::stoi(words[0]));
}

void Friends(std::span<const std::string> words) {
    if (words.size() == 2 && words[0] == "song") {
        const SongPtr song = ConfigManager::Instance().configSongData()->GetSongDataItemById(std::stoi(words[1]));
        SV_Root::Instance().LoadScreen(PopupID::LeaderboardPopup, song);
    } else {
        throw std::runtime_error("friends song ID");
    }
}

const bool added = engine::AddScriptCommand("rank-up", &RankUp) && engine::AddScriptCommand("friends", &Friends);

}  // namespace
}  // namespace game
