#pragma once
#include "engine/scene/Entity.h"
#include "game/songlists/older/SongItemViewFillter.h"

namespace game {

// A SongItemView with a lock, and in festive colours when no level opens its song.
class SongItemViewB : public SongItemViewFillter {
public:
    engine::Ref<engine::Entity> spritelock, effectPremium;
    engine::Color premiumColor;

    void RefreshItemView() override;
    DESCRIBED(SongItemViewB, spritelock, effectPremium, premiumColor)
};

}  // namespace game
