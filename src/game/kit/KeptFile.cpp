#include "game/kit/KeptFile.h"

#include <filesystem>

#include "engine/files/DataFolder.h"

namespace game {

bool ReadKeptFile(const std::string& file, engine::FunctionRef<bool(std::string content)> read) {
    engine::DataFolder& data = engine::TheDataFolder();
    if (!data.Has(file) && !std::filesystem::exists(data.PathOf(file))) return false;
    if (auto newest = data.ReadOrSetAside(file)) {
        if (read(std::move(*newest))) return true;
        data.SetAside(file);
    }
    return data.Restore(file, read);
}

}  // namespace game
