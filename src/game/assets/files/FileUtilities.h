#pragma once
#include "engine/base/Type.h"

namespace game {

// Files of the data folder, and the two forms of text in them: JSON, and JSON in the game's own encoding. With
// `isAbsolutePath` a file may be anywhere. An empty path is no file.
//
//     if (const auto bytes = FileUtilities::LoadFile("ProfileService")) ... FileUtilities::DecodeData(*bytes)
struct FileUtilities {
    // --- places
    static std::string GetWritablePath(const std::string& relativeFilePath);
    static std::string GetWritablePathFromUrl(const std::string& url);  // where what it leads to is kept
    static bool IsFileExist(const std::string& filePath, bool isAbsolutePath = false);
    static bool IsDirectoryExist(const std::string& filePath, bool isAbsolutePath = false);
    static std::optional<std::vector<std::string>> GetFilesInDirectory(const std::string& filePath,
                                                                       bool isAbsolutePath = false);
    static std::string SanitizeFileName(const std::string& fileName);  // what may be one

    // --- files; a failure is logged and answers nothing
    static std::optional<std::string> SaveFile(const std::string& bytes, const std::string& filePath,
                                               bool isAbsolutePath = false);
    static std::optional<std::string> LoadFile(const std::string& filePath, bool isAbsolutePath = false);
    static void DeleteFile(const std::string& filePath, bool isAbsolutePath = false);
    static void SaveFileFromResources(const std::string& fileName);  // the copy the game came with, if there is one

    // --- the game's encoding. What was never encoded is decoded to itself.
    static std::string EncodeData(std::string_view rawText);
    static std::string DecodeData(std::string encodeText);

    // --- files of whoever knows the password; none: plain
    static std::optional<std::string> SaveFileWithPassword(const std::string& content, const std::string& filePath,
                                                           const std::string& password, bool isAbsolutePath = false);
    static std::optional<std::string> LoadFileWithPassword(const std::string& filePath, const std::string& password,
                                                           bool isAbsolutePath = false);

    // --- records. Reading replaces what a new record holds, and keeps what the text does not name.
    template <class T>
    static std::string JsonSerialize(const T& data) {
        return Write(engine::TypeOf<T>(), &data);
    }
    template <class T>
    static std::shared_ptr<T> JsonDeserialize(std::string_view json) {  // null, with an error in the log, if it fails
        auto data = std::make_shared<T>();
        return Read(engine::TypeOf<T>(), data.get(), json) ? data : nullptr;
    }

private:
    static std::string Write(const engine::Type& type, const void* record);
    static bool Read(const engine::Type& type, void* record, std::string_view json);
};

}  // namespace game
