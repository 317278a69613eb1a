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
        if (json.empty()) LogMissing(engine::TypeOf<T>());
        return json.empty() ? std::make_shared<T>() : Read<T>(json, fileName);
    }
    // The same, but null without a file as well.
    template <class T>
    static std::shared_ptr<T> LoadSavedObject(const std::string& fileName) {
        const std::string json = GetStringFromFile(fileName);
        return json.empty() ? nullptr : Read<T>(json, fileName);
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
    template <class T>
    static std::shared_ptr<T> Read(const std::string& json, const std::string& fileName) {
        auto data = FileUtilities::JsonDeserialize<T>(json);
        if (!data) SetAside(fileName);
        return data;
    }
    static void LogMissing(const engine::Type& type);
    static void SetAside(const std::string& fileName);
};

}  // namespace game
