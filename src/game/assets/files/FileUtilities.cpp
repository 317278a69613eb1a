#include "game/assets/files/FileUtilities.h"

#include "engine/base/Json.h"
#include "engine/files/Resources.h"
#include "engine/files/Settings.h"
#include "game/assets/files/Encryption.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/FileUtils.h"

namespace game {
namespace {

constexpr const char* kBuiltInFiles = "GameCachedData/";

// With an empty key nothing is encoded.
std::string Key() { return engine::TheSettings().Text("files.key"); }

}  // namespace

std::string FileUtilities::GetWritablePath(const std::string& relativeFilePath) {
    return FileUtils().GetWritablePath(relativeFilePath);
}
std::string FileUtilities::GetWritablePathFromUrl(const std::string& url) {
    return FileUtils().GetWritablePathFromUrl(url);
}
bool FileUtilities::IsFileExist(const std::string& filePath, bool isAbsolutePath) {
    return FileUtils().IsFileExist(filePath, isAbsolutePath);
}
bool FileUtilities::IsDirectoryExist(const std::string& filePath, bool isAbsolutePath) {
    return FileUtils().IsDirectoryExist(filePath, isAbsolutePath);
}
std::optional<std::vector<std::string>> FileUtilities::GetFilesInDirectory(const std::string& filePath,
                                                                           bool isAbsolutePath) {
    return FileUtils().GetFilesInDirectory(filePath, isAbsolutePath);
}
std::string FileUtilities::SanitizeFileName(const std::string& fileName) {
    return FileUtils().SanitizeFileName(fileName);
}

std::optional<std::string> FileUtilities::SaveFile(const std::string& bytes, const std::string& filePath,
                                                   bool isAbsolutePath) {
    return FileUtils().SaveFile(bytes, filePath, isAbsolutePath);
}
std::optional<std::string> FileUtilities::LoadFile(const std::string& filePath, bool isAbsolutePath) {
    return FileUtils().LoadFile(filePath, isAbsolutePath);
}
void FileUtilities::DeleteFile(const std::string& filePath, bool isAbsolutePath) {
    FileUtils().DeleteFile(filePath, isAbsolutePath);
}
void FileUtilities::SaveFileFromResources(const std::string& fileName) {
    if (const auto bytes = engine::TheResources().Read(kBuiltInFiles + fileName)) SaveFile(*bytes, fileName);
}

std::string FileUtilities::EncodeData(std::string_view rawText) {
    const std::string key = Key();
    return key.empty() ? std::string(rawText) : Encryption::Encrypt(rawText, key);
}
std::string FileUtilities::DecodeData(std::string encodeText) {
    const std::string key = Key();
    if (key.empty()) return encodeText;
    return Encryption::TryDecrypt(encodeText, key).value_or(std::move(encodeText));
}

std::optional<std::string> FileUtilities::SaveFileWithPassword(const std::string& content, const std::string& filePath,
                                                               const std::string& password, bool isAbsolutePath) {
    return SaveFile(password.empty() ? content : Encryption::Encrypt(content, password), filePath, isAbsolutePath);
}
std::optional<std::string> FileUtilities::LoadFileWithPassword(const std::string& filePath, const std::string& password,
                                                               bool isAbsolutePath) {
    const std::optional<std::string> text = LoadFile(filePath, isAbsolutePath);
    if (!text || password.empty()) return text;
    const std::string plain = Encryption::Decrypt(*text, password);
    return plain.empty() ? std::nullopt : std::optional(plain);
}

std::string FileUtilities::Write(const engine::Type& type, const void* record) {
    return engine::WriteJson(type, record);
}
bool FileUtilities::Read(const engine::Type& type, void* record, std::string_view json) {
    const engine::Problems problems = engine::ReadJson(type, record, json, engine::kReplacingJson);
    if (problems.empty()) return true;
    LogV2::LogError(engine::ToText(problems));
    LogV2::LogError("fail when try parse data, type: " + std::string(type.name));
    return false;
}

}  // namespace game
