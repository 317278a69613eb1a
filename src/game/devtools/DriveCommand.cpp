// For play scripts: "do drive cached_songs/2_ode-to-joy.ogg Evening.mp3" gives the phone one drive, in the data folder,
// and puts a copy of that resource into its folder Music.
#include <filesystem>

#include "engine/files/DataFolder.h"
#include "engine/files/Resources.h"
#include "engine/files/Settings.h"
#include "engine/host/ScriptCommands.h"

namespace game {
namespace {

void PutOnDrive(std::span<const std::string> words) {
    const auto resource = words.size() == 2 ? engine::TheResources().Find(words[0]) : std::nullopt;
    if (!resource) throw std::runtime_error("a resource and a file name are wanted");
    const std::filesystem::path drive = std::filesystem::path(engine::TheDataFolder().Path()) / "drive";
    std::filesystem::create_directories(drive / "Music");
    std::filesystem::copy_file(*resource, drive / "Music" / words[1],
                               std::filesystem::copy_options::overwrite_existing);
    engine::TheSettings().Set("storage.drives", drive.string());
}

AT_LOAD(engine::AddScriptCommand("drive", &PutOnDrive));

}  // namespace
}  // namespace game
