#pragma once
#include <span>

#include "engine/base/types/Type.h"

namespace game::vellotap {

// Files of the game in the data folder. Paths may be full ones within it.
struct FileHelper {
    // --- saved records: NAME.data, the fields of a record by their names
    template <class T>
    static void SaveDataToBinary(const std::string& fileName, const T& record) {
        Save(fileName, engine::TypeOf<T>(), &record);
    }
    // A damaged file gives way to its copy; without one, it gives what can be read of it.
    template <class T>
    static T LoadDataByBinary(const std::string& fileName) {
        T record;
        Load(fileName, engine::TypeOf<T>(), &record);
        return record;
    }
    static std::string GetDataPath(std::string_view name);
    static bool IsDataExists(std::string_view name);

    // --- plain files
    static void SaveFile(const std::string& text, const std::string& path);
    static bool SaveFileBinary(std::span<const std::uint8_t> bytes,
                               const std::string& path);   // false when a folder has that name
    static std::string LoadFile(const std::string& path);  // empty when there is none
    static std::optional<std::string> LoadFileBinary(const std::string& path);
    static std::vector<std::string> GetFiles(const std::string& folder, const std::string& extension);
    static bool IsFile(const std::string& path);  // false for a folder
    static std::string FileNameToTitle(const std::string& fileName, int length);
    static std::string LocalMp3Path(const std::string& fileName);

private:
    static void Save(const std::string& fileName, const engine::Type& type, const void* record);
    static void Load(const std::string& fileName, const engine::Type& type, void* record);
};

}  // namespace game::vellotap
