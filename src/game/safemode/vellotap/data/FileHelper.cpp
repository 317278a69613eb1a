#include "game/safemode/vellotap/data/FileHelper.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/base/text/Text.h"
#include "engine/files/DataFolder.h"
#include "game/kit/KeptFile.h"
#include "game/safemode/vellotap/data/BinaryTable.h"
#include "game/safemode/vellotap/kit/StringExtensions.h"

namespace game::vellotap {

namespace fs = std::filesystem;

std::string FileHelper::GetDataPath(std::string_view name) {
    return engine::TheDataFolder().PathOf(std::string(name) + ".data");
}
bool FileHelper::IsDataExists(std::string_view name) { return engine::TheDataFolder().Has(GetDataPath(name)); }

void FileHelper::Save(const std::string& fileName, const engine::Type& type, const void* record) {
    engine::TheDataFolder().Write(GetDataPath(fileName), BinaryTable::Of(type, record).Write());
}

void FileHelper::Load(const std::string& fileName, const engine::Type& type, void* record) {
    const std::string path = GetDataPath(fileName);
    BinaryTable rest;
    const auto read = [&](const std::string& file) {
        engine::LogWarning("Start Deserialize File: " + fileName);
        engine::LogWarning("Start Deserialize Data: " + path);
        auto [table, damage] = BinaryTable::Read(file);
        if (damage.empty()) {
            table.FillIn(type, record);
            return true;
        }
        engine::LogWarning("Failed to Deserialize. Reason: " + damage);
        if (rest.entries.empty()) rest = std::move(table);
        return false;
    };
    if (ReadKeptFile(path, read) || rest.entries.empty()) return;
    rest.FillIn(type, record);  // both copies are damaged: take what could be read of the newer one
    Save(fileName, type, record);
}

void FileHelper::SaveFile(const std::string& text, const std::string& path) {
    engine::TheDataFolder().Write(path, text);
}
bool FileHelper::SaveFileBinary(std::span<const std::uint8_t> bytes, const std::string& path) {
    const std::string full = engine::TheDataFolder().PathOf(path);
    if (fs::is_directory(full)) return false;
    engine::TheDataFolder().Write(full, std::string(bytes.begin(), bytes.end()));
    return true;
}
std::string FileHelper::LoadFile(const std::string& path) { return LoadFileBinary(path).value_or(""); }
std::optional<std::string> FileHelper::LoadFileBinary(const std::string& path) {
    return engine::TheDataFolder().Read(path);
}
std::vector<std::string> FileHelper::GetFiles(const std::string& folder, const std::string& extension) {
    std::vector<std::string> names;
    for (const std::string& file : engine::TheDataFolder().Files(folder)) {
        const fs::path path(file);
        if (path.has_parent_path() && path.parent_path() != fs::path(folder)) continue;
        if (engine::SameInAnyCase(path.extension().string(), extension)) names.push_back(path.filename());
    }
    return names;
}
bool FileHelper::IsFile(const std::string& path) { return !fs::is_directory(path); }

std::string FileHelper::FileNameToTitle(const std::string& fileName, int length) {
    std::string title = fileName;
    for (const std::string_view extension : {".mp3", ".MP3"}) title = engine::Replace(title, extension, "");
    for (const std::string_view mark : {"-", "_", ","}) title = engine::Replace(title, mark, " ");
    return StringExtensions::TruncateString(title, length);
}
std::string FileHelper::LocalMp3Path(const std::string& fileName) {
    return engine::TheDataFolder().PathOf("localMP3/" + fileName);
}

}  // namespace game::vellotap
