/*
 * Remembers which local file belongs to a song's slot or content id, in a two-level map that is
 * loaded on construction. Updates change only the map and raise a flag; nothing reaches the data
 * folder until SaveData is called.
 */
#include "game/content/CacheSongService.h"

#include "engine/base/json/Json.h"
#include "engine/files/DataFolder.h"
#include "game/content/Utils.h"

namespace game {

CacheSongService::CacheSongService() {
    const std::string text = engine::TheDataFolder().Read(CACHE_FILE_NAME).value_or("");
    const engine::Problems problems = text.empty() ? engine::Problems() : engine::ReadJson(localNames_, text);
    if (problems.empty()) return;
    // Reading may have filled part of the map before the problem, so all of it is dropped.
    localNames_.clear();
    zrm::ZrmDebug::Warning("Load SongIdLocalPathMap got problem " + ToText(problems));
}

std::string CacheSongService::GetLocalFileNameBySongIdAndSlotId(const std::string& songId, const std::string& slotId,
                                                                const std::string& contentId) const {
    const auto song = localNames_.find(songId);
    if (song == localNames_.end()) return "";
    // A content id that is unknown gives an empty result; the slot is not tried instead.
    const auto file = song->second.find(contentId.empty() ? slotId : contentId);
    return file == song->second.end() ? "" : file->second;
}

void CacheSongService::UpdateSongIdSlotIdLocalName(const std::string& songId, const std::string& slotId,
                                                   const std::string& localName, const std::string& contentId) {
    // Slot ids and content ids are keys of the same inner map, so both lead to the file.
    localNames_[songId][slotId] = localName;
    if (!contentId.empty()) localNames_[songId][contentId] = localName;
    shouldSave_ = true;
}

void CacheSongService::SaveData() {
    // The flag is cleared as it is read, so a second call writes nothing until the next update.
    if (std::exchange(shouldSave_, false))
        engine::TheDataFolder().Write(CACHE_FILE_NAME, engine::WriteJson(localNames_));
}

void CacheSongService::ClearMappingCache() { engine::TheDataFolder().Delete(CACHE_FILE_NAME); }

}  // namespace game
