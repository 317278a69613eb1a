// "do rank-up STARS": as after a song that brought so many stars to a player of level 2.
#include "engine/host/ScriptCommands.h"
#include "game/player/PlayerDataModel.h"
#include "game/social/LeaderboardServices.h"
#include "game/social/SocialHelpers.h"

namespace game {
namespace {

void RankUp(std::span<const std::string> words) {
    if (words.size() != 1) throw std::runtime_error("rank-up STARS");
    TheProfile().levelNew = std::max(TheProfile().levelNew, 2);
    LeaderboardServices::CheckForRankUpAfterGame(std::stoi(words[0]));
}
const bool added = engine::AddScriptCommand("rank-up", &RankUp);

}  // namespace
}  // namespace game
