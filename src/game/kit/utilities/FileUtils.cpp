/*
 * Reads, writes, copies and lists files by paths that are relative to the data folder unless
 * marked as absolute. Place makes the full path, and the engine's file writer does the reading,
 * writing and deleting. Copying and listing walk the disk themselves, so they flush the writer
 * first. Loading and saving through the class answer a failure with nothing and a log entry, while
 * the free WriteFile functions throw. Names from web addresses pass through FileNameInUrl and
 * DownloadPath, which make them fit for a file.
 */
#include "game/kit/utilities/FileUtils.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/base/text/Text.h"
#include "engine/files/DataFolder.h"
#include "engine/files/FileWriter.h"
#include "game/assets/files/Encryption.h"

namespace game {
namespace fs = std::filesystem;

namespace {

// Steps out of the data folder are dropped, wherever a name came from.
std::string Place(const std::string& path, bool isAbsolute) {
    return isAbsolute ? path : engine::TheDataFolder().PathOf(path);
}

void CopyFile(const fs::path& from, const fs::path& to, bool forceOverride) {
    engine::Log("Copying " + from.string() + " to " + to.string());
    // By itself copy_file fails on an existing target, so the option is needed for the forced
    // case.
    if (forceOverride || !fs::exists(to)) fs::copy_file(from, to, fs::copy_options::overwrite_existing);
}

}  // namespace

// Without force an existing target folder is left wholly alone: files it lacks are not added
// either. With force, files of the same name are replaced and the others in the target stay. Both
// paths are used as given, not placed in the data folder.
void FileUtils::DirectoryCopy(const std::string& sourcePath, const std::string& targetPath, bool forceOverride) {
    // What still waits in the writer must be on the disk before the folder is walked.
    engine::TheFileWriter().Flush();
    if (!fs::exists(targetPath)) fs::create_directories(targetPath);
    else if (!forceOverride) return;
    for (const fs::directory_entry& entry : fs::directory_iterator(sourcePath)) {
        const fs::path target = fs::path(targetPath) / entry.path().filename();
        if (entry.is_directory()) DirectoryCopy(entry.path(), target, forceOverride);
        else CopyFile(entry.path(), target, forceOverride);
    }
}

// An empty path gives nothing without a word; a read that throws gives nothing and a warning.
std::optional<std::string> FileUtils::LoadFile(const std::string& filePath, bool isAbsolutePath) {
    if (filePath.empty()) return {};
    try {
        return engine::TheFileWriter().Read(Place(filePath, isAbsolutePath));
    } catch (const std::exception& e) {
        engine::LogWarning("Failed to load file " + filePath + ": " + e.what());
        return {};
    }
}

std::optional<std::string> FileUtils::SaveFile(const std::string& bytes, const std::string& filePath,
                                               bool isAbsolutePath) {
    if (filePath.empty()) return {};
    try {
        // This is the free function, whose exceptions become an error in the log here.
        return WriteFile(bytes, filePath, isAbsolutePath);
    } catch (const std::exception& e) {
        engine::LogError("Failed to save file " + filePath + ": " + e.what());
        return {};
    }
}

bool FileUtils::IsFileExist(const std::string& filePath, bool isAbsolutePath) {
    return !filePath.empty() && engine::TheFileWriter().Has(Place(filePath, isAbsolutePath));
}
bool FileUtils::IsDirectoryExist(const std::string& directoryPath, bool isAbsolutePath) {
    // Looks at the disk itself, unlike IsFileExist, which asks the writer.
    return !directoryPath.empty() && fs::is_directory(Place(directoryPath, isAbsolutePath));
}

// A folder that does not exist gives nothing, an empty one an empty list. Subfolders are neither
// listed nor entered.
std::optional<std::vector<std::string>> FileUtils::GetFilesInDirectory(const std::string& directoryPath,
                                                                       bool isAbsolutePath) {
    if (!IsDirectoryExist(directoryPath, isAbsolutePath)) return {};
    engine::TheFileWriter().Flush();
    std::vector<std::string> files;
    for (const fs::directory_entry& entry : fs::directory_iterator(Place(directoryPath, isAbsolutePath))) {
        if (entry.is_regular_file()) files.push_back(entry.path());
    }
    // The iterator promises no order, so sorting makes the answer the same each time.
    std::ranges::sort(files);
    return files;
}

void FileUtils::DeleteFile(const std::string& filePath, bool isAbsolutePath) {
    if (IsFileExist(filePath, isAbsolutePath)) engine::TheFileWriter().Delete(Place(filePath, isAbsolutePath));
}

std::string FileUtils::GetWritablePath(const std::string& relativeFilePath) { return Place(relativeFilePath, false); }
std::string FileUtils::GetWritablePathFromUrl(const std::string& url) {
    // An address ending in /song.mid?v=2 leads to Downloads/song.mid_v_2 in the data folder.
    return GetWritablePath(DownloadPath(FileNameInUrl(url)));
}
std::string FileUtils::GetFileNameInUrl(const std::string& url, const std::string& version) {
    return FileNameInUrl(url, version);
}

// Each run of what no file name may have, and the dots at the end, become one "_".
std::string FileUtils::SanitizeFileName(const std::string& fileName) {
    const auto isForbidden = [](char c) { return c == '/' || c == '\0'; };
    // The index where the dots at the end begin. For a name of dots alone the search gives npos,
    // and npos + 1 is 0.
    const std::size_t dots = fileName.find_last_not_of('.') + 1;
    std::string name;
    for (std::size_t i = 0; i < fileName.size(); ++i) {
        // A "_" is written just where a run starts. "a//b.." has dots = 4 and becomes "a_b_";
        // "a/.." becomes "a_", since the slash and the dots behind it are one run.
        if (!isForbidden(fileName[i]) && i < dots) name += fileName[i];
        else if (i == 0 || !(isForbidden(fileName[i - 1]) || i > dots)) name += '_';
    }
    return name;
}

// Where no folder can be made, the writer keeps the file for this run, as on a full disk: a song can be played from it.
static std::string PlaceToWrite(const std::string& filePath, bool isAbsolutePath) {
    const fs::path place = Place(filePath, isAbsolutePath), folder = place.parent_path();
    std::error_code failed;
    if (!folder.empty()) fs::create_directories(folder, failed);
    // These two failures lie in the path itself: it leads through a file, or it is too long. Other
    // failures are let through to the writer.
    if (failed == std::errc::not_a_directory || failed == std::errc::filename_too_long)
        throw fs::filesystem_error("no such folder can be", folder, failed);
    // Checked before the writer gets anything, so that the caller hears of it by the exception.
    if (fs::is_directory(place)) throw std::runtime_error("it is a folder");
    return place;
}
std::string WriteFile(const std::string& bytes, const std::string& filePath, bool isAbsolutePath) {
    const std::string place = PlaceToWrite(filePath, isAbsolutePath);
    engine::TheFileWriter().Write(place, bytes);
    return place;
}
std::string WriteFile(std::function<std::string()> make, const std::string& filePath) {
    const std::string place = PlaceToWrite(filePath, false);
    // A bad path has thrown by now, and then `make` is never handed over.
    engine::TheFileWriter().Write(place, std::move(make));
    return place;
}

std::string FileNameInUrl(std::string_view url, std::string_view version) {
    // Without a slash rfind gives npos, and npos + 1 is 0, so the whole text is the name.
    std::string name = engine::Replace(url.substr(url.rfind('/') + 1), ".txt", "");
    std::ranges::replace_if(name, [](char c) { return c == '?' || c == '=' || c == '&'; }, '_');
    return version.empty() ? name : name + "_" + std::string(version);
}

// Signed addresses can be longer than the 255 bytes that a file's name may have.
std::string DownloadPath(std::string_view name) {
    // Of a name above 200 bytes the first 100 and the last 50 stay. The hash of the whole name
    // goes between them, so that names which differ only in the dropped middle stay apart.
    constexpr std::size_t kLongest = 200, kStart = 100, kEnd = 50;
    // LoadFile and SaveFile take an empty path as no file.
    if (name.empty()) return "";
    std::string file(name);
    if (file.size() > kLongest)
        file.replace(kStart, file.size() - kStart - kEnd, "_" + Encryption::GetMD5Hash(name) + "_");
    return "Downloads/" + file;
}

}  // namespace game
