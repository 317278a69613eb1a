#pragma once
#include "game/assets/files/FileUtilities.h"

namespace game {

// Records as files of the data folder, in the game's encoding.
//
//     if (const auto data = GenericSaveLoad::LoadObjectFromFile<LogActionModel>("ActionService")) ...
struct GenericSaveLoad {
    template <class T>
    static void SaveObjectToFile(const T& data, const std::string& fileName) {
        SaveTextToFile(FileUtilities::JsonSerialize(data), fileName);
    }
    // A new one when there is no such file. Null when it makes no sense: then it is set aside, so that nobody writes
    // over what might be mended.
    template <class T>
    static std::shared_ptr<T> LoadObjectFromFile(const std::string& fileName) {
        const std::string json = GetStringFromFile(fileName);
        if (json.empty()) return std::make_shared<T>();
        auto data = FileUtilities::JsonDeserialize<T>(json);
        if (!data) SetAside(fileName);
        return data;
    }

    static void SaveTextToFile(const std::string& text, const std::string& fileName);
    static std::string GetStringFromFile(const std::string& fileName);  // empty without one

private:
    static void SetAside(const std::string& fileName);
};

}  // namespace game
