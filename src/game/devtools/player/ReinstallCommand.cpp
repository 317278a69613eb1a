// "do reinstall": the game leaves the phone with all its data, and comes back. Only the servers remember the player.
#include <filesystem>

#include "engine/files/DataFolder.h"
#include "engine/files/FileWriter.h"
#include "engine/host/ScriptCommands.h"

namespace game {
namespace {

void Reinstall(std::span<const std::string>) {
    const std::string servers = engine::TheDataFolder().PathOf("servers.json");
    engine::TheFileWriter().SealBut("");  // what is written from here on does not count
    std::vector<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::directory_iterator(engine::TheDataFolder().Path()))
        files.push_back(entry.path());
    for (const std::filesystem::path& file : files) {
        if (file != servers) std::filesystem::remove_all(file);
    }
    engine::ScriptGoesOnWith({"restart"});
}

const bool added = engine::AddScriptCommand("reinstall", &Reinstall);

}  // namespace
}  // namespace game
