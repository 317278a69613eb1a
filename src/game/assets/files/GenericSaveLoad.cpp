#include "game/assets/files/GenericSaveLoad.h"

#include "game/kit/logging/LogV2.h"

namespace game {

void GenericSaveLoad::SaveTextToFile(const std::string& text, const std::string& fileName) {
    FileUtilities::SaveFile(FileUtilities::EncodeData(text), fileName);
}

std::string GenericSaveLoad::GetStringFromFile(const std::string& fileName) {
    try {
        return FileUtilities::DecodeData(engine::TheDataFolder().Read(fileName).value_or(""));
    } catch (const std::exception& e) {
        LogV2::LogError(std::string("Error while loading an object from a file: ") + e.what());
        return "?";  // there is one, but nobody can read it
    }
}

std::string GenericSaveLoad::LoadTextFromFile(const std::string& fileName) {
    const std::string json = GetStringFromFile(fileName);
    if (json.empty()) return "";
    const auto text = FileUtilities::JsonDeserialize<std::string>(json);
    if (!text) FileUtilities::LogUnreadable(fileName);
    return text ? *text : "";
}

void GenericSaveLoad::LogMissing(const engine::Type& type) {
    LogV2::Log(std::string(type.name) + " not exist, create default");
}

}  // namespace game
