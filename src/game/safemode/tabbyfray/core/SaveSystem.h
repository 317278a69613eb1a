#pragma once
#include "engine/files/DataFolder.h"
#include "game/kit/JsonSave.h"

namespace game::tabbyfray {

// Small records as JSON files in the data folder. A file is replaced whole, and one that makes no sense is set aside.
struct SaveSystem {
    template <class T>
    static void SaveData(const std::string& relativePath, const T& data) {
        SaveJsonFile(NameOf(relativePath), engine::TypeOf<T>(), &data);
    }
    template <class T>
    static std::optional<T> LoadData(const std::string& relativePath) {  // nothing when the file is missing or damaged
        T data{};
        if (!LoadJsonFile(NameOf(relativePath), engine::TypeOf<T>(), &data)) return {};
        return data;
    }
    static void DeleteData(const std::string& relativePath) {
        const std::string name = NameOf(relativePath);
        if (!engine::TheDataFolder().Has(name)) {
            return engine::LogWarning("Cannot delete data at " + name + ". File does not exist.");
        }
        engine::TheDataFolder().Delete(name);
        engine::Log("Data at " + name + " deleted.");
    }

private:
    static std::string NameOf(const std::string& relativePath) {  // drops the slash with which callers begin the path
        return relativePath.starts_with('/') ? relativePath.substr(1) : relativePath;
    }
};

}  // namespace game::tabbyfray
