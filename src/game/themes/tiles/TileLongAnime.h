/*
 * A long tile that keeps a pool of dot copies, which grows with the longest length it has been
 * given.
 */
#pragma once
#include "game/tiles/long/TileLongDefault.h"

namespace game {

// Dotted along its length.
class TileLongAnime : public TileLongDefault {
public:
    engine::Ref<engine::Entity> _noteLongDot;
    void SetLengthSpriteLong(float length) override;
    DESCRIBED(TileLongAnime, _noteLongDot)

private:
    engine::Entity& GetPoolDot(std::size_t index);
    std::vector<engine::Ref<engine::Entity>> _noteLongDotList;
};

}  // namespace game
