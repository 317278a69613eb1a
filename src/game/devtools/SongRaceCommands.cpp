// "do race 7": a song has just brought seven stars for the song race.
#include "engine/host/ScriptCommands.h"
#include "game/liveops/songrace/SongRaceManager.h"

namespace game {

namespace {

void EarnRaceStars(std::span<const std::string> words) {
    if (!SongRaceManager::Instance() || words.size() != 1) throw std::invalid_argument("do race STARS, while it is on");
    SongRaceManager::TestReward(engine::NumberIn(words[0]));
}

AT_LOAD(engine::AddScriptCommand("race", &EarnRaceStars));

}  // namespace

}  // namespace game
