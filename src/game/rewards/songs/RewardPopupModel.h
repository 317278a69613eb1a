#pragma once
#include <queue>

#include "engine/base/events/Delegate.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Image;
}

namespace game {

using CoverAction = engine::Delegate<void(engine::Image&)>;

// One reward, as GlobalRewardPopup and SingleRewardPopup present it.
struct RewardModel {
    static RewardModel OfSong(const SongPtr& song);

    std::string Title, SubText = {}, Difficulty = {};
    SongPtr SongData = {};
    CoverAction GetCoverImageAction = {};  // fills the image; until then it shows the default cover
};

// The data of both popups. Each tap on a button takes one reward out; the last one closes the popup.
struct RewardPopupModel {
    std::queue<RewardModel> Rewards;
    engine::Delegate<void(bool wantsToPlay)> ResultAction;  // once, when it closes
    engine::Delegate<void()> CloseAction, ClaimAction;      // at every tap on close, and on play
};

}  // namespace game
