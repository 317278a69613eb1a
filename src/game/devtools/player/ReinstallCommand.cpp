// "do reinstall": the game leaves the phone with all its data, and comes back. Only the servers remember the player.
#include "engine/files/FileWriter.h"
#include "engine/host/ScriptCommands.h"
#include "game/devtools/console/DataWipe.h"

namespace game {
namespace {

void Reinstall(std::span<const std::string>) {
    engine::TheFileWriter().SealBut("");  // what is written from here on does not count
    DeleteDataFiles();
    engine::ScriptGoesOnWith({"restart"});
}

AT_LOAD(engine::AddScriptCommand("reinstall", &Reinstall));

}  // namespace
}  // namespace game
