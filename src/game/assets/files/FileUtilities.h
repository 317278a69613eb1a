#pragma once
#include <functional>

#include "engine/base/json/Json.h"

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
    static std::string SanitizeFileName(const std::string& fileName);  // what may be one, without accents
    static std::string StripVietnameseAccent(std::string_view text);

    // --- files; a failure is logged and answers nothing
    static std::optional<std::string> SaveFile(const std::string& bytes, const std::string& filePath,
                                               bool isAbsolutePath = false);
    // What takes longer than a frame should: made by the thread that writes, so from data of its own.
    static std::optional<std::string> SaveFile(std::function<std::string()> make, const std::string& filePath);
    static std::optional<std::string> LoadFile(const std::string& filePath, bool isAbsolutePath = false);
    static void DeleteFile(const std::string& filePath, bool isAbsolutePath = false);
    static void SaveFileFromResources(const std::string& fileName);  // the copy the game came with, if there is one
    static void SaveFromResources(const std::string& fileName);      // and says so in the log

    // --- the game's encoding. What was never encoded is decoded to itself.
    static std::string EncodeData(std::string_view rawText);
    static std::function<std::string(std::string_view)> Encoder();  // the same for another thread
    static std::string DecodeData(std::string encodeText);

    // --- files of whoever knows the password; none: plain
    static std::optional<std::string> SaveFileWithPassword(const std::string& content, const std::string& filePath,
                                                           const std::string& password, bool isAbsolutePath = false);
    static std::optional<std::string> LoadFileWithPassword(const std::string& filePath, const std::string& password,
                                                           bool isAbsolutePath = false);

    // --- records. Reading replaces what a new record holds, and keeps what the text does not name.
    template <class T>
    static std::string JsonSerialize(const T& data) {
        return engine::WriteJson(data);
    }
    template <class T>
    static std::shared_ptr<T> JsonDeserialize(std::string_view json) {  // null, with an error in the log, if it fails
        auto data = std::make_shared<T>();
        return Check(engine::ReadJson(*data, json, engine::kReplacingJson), engine::TypeOf<T>()) ? data : nullptr;
    }

    // --- records with a password, in the data folder or as the game came with them. Null, with a line in the log, for
    // a file that is missing or makes no sense.
    template <class T>
    static void SerializeObjectToFile(const T& data, const std::string& fileName, const std::string& password,
                                      bool isAbsolutePath = false) {
        SaveFileWithPassword(JsonSerialize(data), fileName, password, isAbsolutePath);
    }
    template <class T>
    static std::shared_ptr<T> DeserializeObjectFromFile(const std::string& fileName, const std::string& password,
                                                        bool isAbsolutePath = false) {
        return Parse<T>(OpenFile(fileName, password, isAbsolutePath), fileName, engine::kReplacingJson);
    }
    template <class T>
    static std::shared_ptr<T> DeserializeObjectFromResource(const std::string& fileName, const std::string& password) {
        return Parse<T>(OpenResource(fileName, password), fileName, engine::kReplacingJson);
    }
    // Maps are not read: they stay as a new record has them. These throw for a file that makes no sense.
    template <class T>
    static std::shared_ptr<T> DeserializeObjectFromFileWithoutDictionary(const std::string& fileName,
                                                                         const std::string& password,
                                                                         bool isAbsolutePath = false) {
        return Parse<T>(OpenFile(fileName, password, isAbsolutePath), fileName, engine::kPlainJson);
    }
    template <class T>
    static std::shared_ptr<T> DeserializeObjectFromResourceWithoutDictionary(const std::string& fileName,
                                                                             const std::string& password) {
        return Parse<T>(OpenResource(fileName, password), fileName, engine::kPlainJson);
    }

    static void LogUnreadable(std::string_view fileName);

private:
    using Text = std::optional<std::string>;
    static bool Check(const engine::Problems& problems, const engine::Type& type);
    static Text OpenFile(const std::string& fileName, const std::string& password, bool isAbsolutePath);
    static Text OpenResource(const std::string& fileName, const std::string& password);
    template <class T>
    static std::shared_ptr<T> Parse(const Text& json, const std::string& fileName, const engine::JsonProfile& dialect) {
        if (!json) return nullptr;
        auto data = std::make_shared<T>();
        const engine::Problems problems = engine::ReadJson(*data, *json, dialect);
        if (dialect.fieldsOnly && !problems.empty()) throw std::runtime_error(engine::ToText(problems));
        if (Check(problems, engine::TypeOf<T>())) return data;
        LogUnreadable(fileName);
        return nullptr;
    }
};

}  // namespace game
