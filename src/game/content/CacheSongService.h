#pragma once
#include "game/kit/singletons/SingletonOf.h"

namespace game {

// The map from a song's slots and content ids to the files that were downloaded for them. It is kept in the data
// folder. An entry is made before its download, so its file may be missing.
class CacheSongService : public SingletonOf<CacheSongService> {
public:
    static constexpr const char* CACHE_FILE_NAME = "SongIdSlotIdLocalName.maping";
    CacheSongService();

    // Relative to the data folder; empty when there is none. A content id goes before the slot.
    std::string GetLocalFileNameBySongIdAndSlotId(const std::string& songId, const std::string& slotId,
                                                  const std::string& contentId) const;
    void UpdateSongIdSlotIdLocalName(const std::string& songId, const std::string& slotId, const std::string& localName,
                                     const std::string& contentId);
    void SaveData();           // when something has changed
    void ClearMappingCache();  // deletes the file; this run still knows the entries

private:
    std::map<std::string, std::map<std::string, std::string>> localNames_;
    bool shouldSave_ = false;
};

}  // namespace game
