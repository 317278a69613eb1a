#pragma once
#include "engine/base/events/Delegate.h"
#include "game/songs/ConfigSongDataItem.h"

// What the shortcuts' popups are given. `onPlay` is called when the player chooses to play.
namespace game {

// For the gift popup, and the one that ends a mission.
struct GiftRewardPopupModel {
    SongPtr song;
    engine::Delegate<void()> onPlay = {};
};

struct MissionPopupModel {
    int oldValue = 0, newValue = 0, targetValue = 1;  // songs played: when it was last shown, now, and in the end
    bool showRewardPopup = false;                     // it is done, and closes by itself
    engine::Delegate<void()> onPlay = {};
};

}  // namespace game
