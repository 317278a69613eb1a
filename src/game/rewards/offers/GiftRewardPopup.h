#pragma once
#include "engine/base/events/Delegate.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

// For the gift popup, and the one that ends a mission.
struct GiftRewardPopupModel {
    SongPtr song;
    engine::Delegate<void()> onPlay = {};
};

}  // namespace game
