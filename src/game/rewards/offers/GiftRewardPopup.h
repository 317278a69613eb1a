#pragma once
#include "engine/base/events/Delegate.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

// The data of the gift popup, and of the one that ends a mission.
struct GiftRewardPopupModel {
    SongPtr song;
    engine::Delegate<void()> onPlay = {};
};

}  // namespace game
