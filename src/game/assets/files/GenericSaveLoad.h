#pragma once
#include "engine/files/DataFolder.h"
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
    // Null without a file. One that makes no sense is set aside, so that nobody writes over what might be mended, and
    // its content before the last write is taken; null when that makes no sense either.
    template <class T>
    static std::shared_ptr<T> LoadSavedObject(const std::string& fileName) {
        for (Contents contents(fileName); contents.Next();) {
            if (auto data = FileUtilities::JsonDeserialize<T>(contents.json)) return data;
        }
        return nullptr;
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
    static std::string LoadTextFromFile(const std::string& fileName);   // of a text that was saved as an object

private:
    // A file's newest content, and then the one before.
    struct Contents {
        explicit Contents(std::string file) : fileName(std::move(file)) {}
        bool Next();  // whoever asks again could not read the last one
        std::string fileName, json;
        int read = 0;
    };
    static void LogMissing(const engine::Type& type);
};

}  // namespace game
