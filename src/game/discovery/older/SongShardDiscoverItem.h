#pragma once
#include "game/discovery/older/SongDiscoveryItem.h"

namespace game {

// A song that music notes unlock. It plays also while its lock is shown.
class SongShardDiscoverItem : public SongDiscoveryItem {
public:
    void OnSongClicked() override;
    DESCRIBED(SongShardDiscoverItem)

private:
    Access AccessToSong() const override;
};

}  // namespace game
