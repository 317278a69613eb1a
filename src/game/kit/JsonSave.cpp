#include "game/kit/JsonSave.h"

#include <filesystem>

#include "engine/files/DataFolder.h"

namespace game {

bool LoadJsonFile(const std::string& file, const engine::Type& type, void* record) {
    engine::DataFolder& data = engine::TheDataFolder();
    const auto read = [&](const std::optional<std::string>& text) {
        return text && engine::ReadJson(type, record, *text, engine::kReplacingJson, file).empty();
    };
    if (!data.Has(file) && !std::filesystem::exists(data.PathOf(file))) return false;
    const auto text = data.ReadOrSetAside(file);
    if (read(text)) return true;
    if (text) data.SetAside(file);
    return read(data.ReadLast(file));
}

void SaveJsonFile(const std::string& file, const engine::Type& type, const void* record) {
    engine::TheDataFolder().Write(file, engine::WriteJson(type, record));
}

}  // namespace game
