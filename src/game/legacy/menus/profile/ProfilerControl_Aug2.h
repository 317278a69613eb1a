#pragma once
#include "game/home/older/LevelBarUGUI.h"

namespace game {

// Who plays, the rank among friends, and how far the next level is.
class ProfilerControl_Aug2 final : public LevelBarUGUI {
public:
    engine::Ref<engine::Label> lblName, lblRank;

    void LoadInfo() const;
    DESCRIBED(ProfilerControl_Aug2, lblName, lblRank)
};

}  // namespace game
