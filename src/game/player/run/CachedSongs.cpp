// Files of songs that need no network.
#include <filesystem>

#include "engine/files/FileWriter.h"
#include "engine/files/Resources.h"
#include "game/assets/files/FileUtilities.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"

namespace game {
namespace {

std::optional<std::string> ReadDelivered(std::string_view url, int version) {
    url.remove_prefix(url.rfind('/') + 1);
    const std::size_t dot = std::min(url.rfind('.'), url.size());
    const std::string prefix = version > 0 ? std::to_string(version) + "_" : "";
    return engine::TheResources().Read("cached_songs/" + prefix + std::string(url.substr(0, dot)), url.substr(dot));
}

}  // namespace

bool GlobalService::CheckCachedData(const std::string& fileName, int version, std::string& url) {
    if (fileName.empty()) return false;
    std::error_code none;
    const std::string path = FileUtilities::GetWritablePath(fileName);
    const bool isEmpty = std::filesystem::file_size(path, none) == 0 && !engine::TheFileWriter().Unwritten(path);
    if (isEmpty || !FileUtilities::IsFileExist(fileName)) {
        const std::optional<std::string> bytes = ReadDelivered(url, version);
        if (!bytes || !FileUtilities::SaveFile(*bytes, fileName)) {
            LogV2::Log("load_song_data", "Song is not embed: " + fileName + "\n--> download from: " + url);
            return false;
        }
        LogV2::Log("load_song_data", "First time play: " + url + " - found in embed --> copy to local success");
    } else {
        LogV2::Log("load_song_data", "Song: " + url + " - found in cache");
    }
    url = "file://" + path;
    return true;
}

}  // namespace game
