#include "game/kit/JsonSave.h"

#include "engine/files/DataFolder.h"

namespace game {

bool LoadJsonFile(const std::string& file, const engine::Type& type, void* record) {
    const auto text = engine::TheDataFolder().ReadOrSetAside(file);
    if (!text) return false;
    if (engine::ReadJson(type, record, *text, engine::kReplacingJson, file).empty()) return true;
    engine::TheDataFolder().SetAside(file);
    return false;
}

void SaveJsonFile(const std::string& file, const engine::Type& type, const void* record) {
    engine::TheDataFolder().Write(file, engine::WriteJson(type, record));
}

}  // namespace game
