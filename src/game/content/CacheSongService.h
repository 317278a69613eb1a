#pragma once
#include "game/kit/singletons/SingletonOf.h"

namespace game {

// Knows which files of the music content service have been fetched, and where they are in the data folder.
class CacheSongService : public SingletonOf<CacheSongService> {
public:
    // Empty when there is none. A content id goes before the slot.
    std::string GetLocalFileNameBySongIdAndSlotId(const std::string& songId, const std::string& slotId,
                                                  const std::string& contentId) const {
        const auto found = files.find({songId, contentId.empty() ? slotId : contentId});
        return found == files.end() ? "" : found->second;
    }

    std::map<std::pair<std::string, std::string>, std::string> files;  // by song, and slot or content
};

}  // namespace game
