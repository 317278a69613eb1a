#include "game/player/run/CachedSongs.h"

#include <filesystem>
#include <fstream>

#include "engine/base/text/Pattern.h"
#include "engine/files/DataFolder.h"
#include "engine/files/FileWriter.h"
#include "engine/files/Resources.h"
#include "engine/scene/StartUp.h"
#include "game/assets/files/FileUtilities.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/FileUtils.h"
#include "game/kit/utilities/TypeUtilities.h"
#include "game/player/GlobalService.h"

namespace game {
namespace {

// Where the game's own copy of a song's file would be: "cached_songs/3_song.mid".
std::string DeliveredPath(std::string_view url, int version) {
    const std::string name = ValidatePath(url.substr(url.rfind('/') + 1));
    return "cached_songs/" + (version > 0 ? std::to_string(version) + "_" : "") + name;
}

std::optional<std::string> FindDelivered(std::string_view path) {
    const std::size_t dot = std::min(path.rfind('.'), path.size());
    return engine::TheResources().Find(path.substr(0, dot), path.substr(dot));
}

bool IsKept(const std::string& fileName) {
    std::error_code none;
    const std::string path = FileUtilities::GetWritablePath(fileName);
    const bool isEmpty = std::filesystem::file_size(path, none) == 0 && !engine::TheFileWriter().Unwritten(path);
    return !isEmpty && FileUtilities::IsFileExist(fileName);
}

std::string ReadWhole(const std::string& file) {
    std::string bytes(std::filesystem::file_size(file), '\0');
    std::ifstream in(file, std::ios::binary);
    in.exceptions(std::ios::failbit | std::ios::badbit);
    in.read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    return bytes;
}

void Log(const std::string& line) { LogV2::Log("load_song_data", line); }

// Earlier versions kept songs among the saves. Their names, like 2_123_song.mid, are those of no save.
void MoveEarlierSongs() {
    const engine::DataFolder& data = engine::TheDataFolder();
    static const engine::Pattern isSong("^-?[0-9]+_");
    for (const std::string& file : data.Files()) {
        if (!isSong.IsIn(file)) continue;
        const std::filesystem::path place = data.PathOf(DownloadPath(file));
        std::error_code failed;  // then it is downloaded again
        std::filesystem::create_directories(place.parent_path(), failed);
        std::filesystem::rename(data.PathOf(file), place, failed);
    }
}
AT_LOAD(engine::AtStart(engine::StartPhase::BeforeFirstScene, &MoveEarlierSongs));

}  // namespace

bool IsSongFileOnPhone(const std::string& fileName, int version, std::string_view url) {
    return !fileName.empty() && (IsKept(fileName) || FindDelivered(DeliveredPath(url, version)));
}

bool GlobalService::CheckCachedData(const std::string& fileName, int version, std::string& url) {
    if (fileName.empty()) return false;
    const std::string path = FileUtilities::GetWritablePath(fileName);
    if (IsKept(fileName)) {
        url = "file://" + path;
        Log("Song: " + url + " - found in cache");
        return true;
    }
    const std::string delivered = DeliveredPath(url, version);
    const std::optional<std::string> file = FindDelivered(delivered);
    if (!file) {
        Log("Song is not embed: " + delivered + "\n--> download from: " + url);
        return false;
    }
    const bool isCopied = FileUtilities::SaveFile([file] { return ReadWhole(*file); }, fileName).has_value();
    Log("First time play: " + delivered + " - found in embed --> copy to local " +
        (isCopied ? "success" : "failed: \n WritePath:" + path));
    if (isCopied) url = "file://" + path;
    return isCopied;
}

}  // namespace game
