// For play scripts:
//
//     do game sablestep on-air-5     goes straight into a fight
//     do sablestep                   somebody plays it from here on
#include "engine/host/ScriptCommands.h"
#include "engine/scene/Assets.h"
#include "engine/time/Task.h"
#include "game/safemode/kit/SmallGames.h"
#include "game/safemode/sablestep/Hands.h"
#include "game/safemode/sablestep/maps/MapController.h"

namespace game::sablestep {
namespace {

void OpenFight(const std::string& fight) {
    const std::size_t dash = fight.rfind('-');
    const std::string code = fight.substr(0, dash);
    const engine::Ref<MapController> map = engine::TheAssets().Load<MapController>("config/sablestep/" + code);
    const int difficulty = dash == fight.npos ? 0 : std::atoi(fight.c_str() + dash + 1);
    if (!map || !map->HasDifficulty(difficulty)) throw std::runtime_error("no fight " + fight + "; one is on-air-5");
    map->StartMap(difficulty);
}

engine::Task<> PlayOn() {
    for (Hands hands;; co_await engine::NextFrame()) hands.Play();
}
void PlayAlong(std::span<const std::string>) { PlayOn(); }

AT_LOAD(safemode::SmallGames::AddPlay("sablestep", &OpenFight) && engine::AddScriptCommand("sablestep", &PlayAlong));

}  // namespace
}  // namespace game::sablestep
