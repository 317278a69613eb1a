#pragma once
#include "engine/base/events/Delegate.h"
#include "game/songs/packs/PromoteAlbumHelper.h"

namespace game {

// What VIPAlbumPromotePopup is opened with; the popup itself is declared in the .cpp.
struct PromoteData {
    int songStart = 0, level = 0;
    std::string albumId;
    PromoteAlbumConfig config = {};
    engine::Delegate<void()> OnDiscover = {};
};

void QueueAlbumPromotion();  // when one is due

}  // namespace game
