#include "game/kit/JsonSave.h"

#include "engine/files/DataFolder.h"
#include "game/kit/KeptFile.h"

namespace game {

bool LoadJsonFile(const std::string& file, const engine::Type& type, void* record) {
    return ReadKeptFile(file, [&](const std::string& json) {
        return engine::ReadJson(type, record, json, engine::kReplacingJson, file).empty();
    });
}

void SaveJsonFile(const std::string& file, const engine::Type& type, const void* record) {
    engine::TheDataFolder().Write(file, engine::WriteJson(type, record));
}

}  // namespace game
