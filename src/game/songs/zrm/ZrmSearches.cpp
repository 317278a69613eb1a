// Songs by the ids of the content service. No such service is connected: the song table is all that is known.
#include "game/config/ConfigManager.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/zrm/ZrmHelper.h"

namespace game {

SongPtr ZrmHelper::GetSongDataFromCache(int songId, std::string_view zrmId) const {
    const auto& songs = ConfigManager::Instance().configSongData();
    return songs && (songId > 0 || !zrmId.empty()) ? songs->GetSongDataItemById(songId, zrmId) : nullptr;
}

void ZrmHelper::GetSongsByIds(const std::vector<std::string>& ids, const OnSearchError& errorCallback,
                              const OnSearchSuccessDelegate& successCallback, int limit) const {
    if (!ConfigManager::Instance().configSongData()) return errorCallback("there are no songs yet");
    SongList found;
    for (const std::string& id : ids) {
        if (SongPtr song = GetSongDataFromCache(0, id)) found.push_back(std::move(song));
    }
    const int total = static_cast<int>(found.size());
    found.resize(static_cast<std::size_t>(std::clamp(limit, 0, total)));
    successCallback(found, total, "", "");
}

}  // namespace game
