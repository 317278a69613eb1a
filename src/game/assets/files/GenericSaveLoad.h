#pragma once
#include "engine/files/DataFolder.h"
#include "game/assets/files/FileUtilities.h"
#include "game/kit/KeptFile.h"

namespace game {

// Records as files of the data folder, in the game's encoding, for features whose format is given. New ones take
// JsonSave.
//
//     if (const auto data = GenericSaveLoad::LoadObjectFromFile<LogActionModel>("ActionService")) ...
struct GenericSaveLoad {
    template <class T>
    static void SaveObjectToFile(const T& data, const std::string& fileName) {
        SaveTextToFile(FileUtilities::JsonSerialize(data), fileName);
    }
    // Null when there is none that makes sense.
    template <class T>
    static std::shared_ptr<T> LoadSavedObject(const std::string& fileName) {
        std::shared_ptr<T> data;
        ReadKeptFile(fileName, [&](std::string content) {
            data = FileUtilities::JsonDeserialize<T>(FileUtilities::DecodeData(std::move(content)));
            if (!data) FileUtilities::LogUnreadable(fileName);
            return data != nullptr;
        });
        return data;
    }
    // The same, but a new one when there is no such file.
    template <class T>
    static std::shared_ptr<T> LoadObjectFromFile(const std::string& fileName) {
        if (engine::TheDataFolder().Has(fileName)) return LoadSavedObject<T>(fileName);
        LogMissing(engine::TypeOf<T>());
        return std::make_shared<T>();
    }

    template <class T>
    static std::shared_ptr<T> LoadObjectFromString(std::string_view json) {
        auto data = FileUtilities::JsonDeserialize<T>(json);
        if (!data) FileUtilities::LogUnreadable(json);
        return data;
    }
    template <class T>
    static std::string GetStringFromObject(const T* data) {
        return data ? FileUtilities::JsonSerialize(*data) : "";
    }

    static void SaveTextToFile(const std::string& text, const std::string& fileName);
    static std::string GetStringFromFile(const std::string& fileName);  // empty without one
    static std::string LoadTextFromFile(const std::string& fileName);   // for a file that holds a text as its record

private:
    static void LogMissing(const engine::Type& type);
};

}  // namespace game
