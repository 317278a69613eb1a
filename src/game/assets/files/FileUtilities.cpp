#include "game/assets/files/FileUtilities.h"

#include "engine/files/Resources.h"
#include "engine/files/Settings.h"
#include "game/assets/files/Encryption.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/FileUtils.h"
#include "game/ui/helpers/StringExtensions.h"

namespace game {
namespace {

constexpr const char* kBuiltInFiles = "GameCachedData/";

// With an empty key nothing is encoded.
std::string Key() { return engine::TheSettings().Text("files.key"); }

// Nothing for what deciphers to no text.
std::optional<std::string> Unlock(std::optional<std::string> text, const std::string& password) {
    if (!text || password.empty()) return text;
    std::string plain = Encryption::Decrypt(*text, password);
    return plain.empty() ? std::nullopt : std::optional(std::move(plain));
}
std::optional<std::string> UnlockOrWarn(std::string text, const std::string& fileName, const std::string& password) {
    auto plain = Unlock(std::move(text), password);
    if (!plain) LogV2::LogWarning("Can't decrypt file " + fileName);
    return plain;
}

template <class Write>
std::optional<std::string> Save(const std::string& filePath, Write write) {
    if (filePath.empty()) return {};
    try {
        return write();
    } catch (const std::exception& e) {
        LogV2::LogError(std::string("Error while saving a file: ") + e.what() + ", filePath: " + filePath);
        return {};
    }
}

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
    return StripVietnameseAccent(FileUtils().SanitizeFileName(fileName));
}
std::string FileUtilities::StripVietnameseAccent(std::string_view text) {
    return StringExtensions::StripVietnameseAccent(text);
}

std::optional<std::string> FileUtilities::SaveFile(const std::string& bytes, const std::string& filePath,
                                                   bool isAbsolutePath) {
    return Save(filePath, [&] { return WriteFile(bytes, filePath, isAbsolutePath); });
}
std::optional<std::string> FileUtilities::SaveFile(std::function<std::string()> make, const std::string& filePath) {
    return Save(filePath, [&] { return WriteFile(std::move(make), filePath); });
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
void FileUtilities::SaveFromResources(const std::string& fileName) {
    if (engine::TheResources().Find(kBuiltInFiles + fileName)) LogV2::LogError("saving: " + fileName);
    SaveFileFromResources(fileName);
}

std::string FileUtilities::EncodeData(std::string_view rawText) { return Encoder()(rawText); }
std::function<std::string(std::string_view)> FileUtilities::Encoder() {
    return [key = Key()](std::string_view text) {
        return key.empty() ? std::string(text) : Encryption::Encrypt(text, key);
    };
}
std::string FileUtilities::DecodeData(std::string encodeText) {
    const std::string key = Key();
    return key.empty() || encodeText.empty() ? std::move(encodeText) : Encryption::Decrypt(encodeText, key);
}

std::optional<std::string> FileUtilities::SaveFileWithPassword(const std::string& content, const std::string& filePath,
                                                               const std::string& password, bool isAbsolutePath) {
    return SaveFile(password.empty() ? content : Encryption::Encrypt(content, password), filePath, isAbsolutePath);
}
std::optional<std::string> FileUtilities::LoadFileWithPassword(const std::string& filePath, const std::string& password,
                                                               bool isAbsolutePath) {
    return Unlock(LoadFile(filePath, isAbsolutePath), password);
}

FileUtilities::Text FileUtilities::OpenFile(const std::string& fileName, const std::string& password,
                                            bool isAbsolutePath) {
    if (Text text = LoadFile(fileName, isAbsolutePath)) return UnlockOrWarn(std::move(*text), fileName, password);
    LogV2::Log(fileName + " not exist, returning null");
    return {};
}
FileUtilities::Text FileUtilities::OpenResource(const std::string& fileName, const std::string& password) {
    Text text = engine::TheResources().Read(kBuiltInFiles + fileName);
    return text ? UnlockOrWarn(std::move(*text), fileName, password) : std::nullopt;
}

void FileUtilities::LogUnreadable(std::string_view fileName) {
    LogV2::LogError("Failed to de-serialize object for file " + std::string(fileName));
}
bool FileUtilities::Check(const engine::Problems& problems, const engine::Type& type) {
    if (problems.empty()) return true;
    LogV2::LogError(engine::ToText(problems));
    LogV2::LogError("fail when try parse data, type: " + std::string(type.name));
    return false;
}

}  // namespace game
