#include "game/discovery/older/SongShardDiscoverItem.h"

#include "game/player/PlayerDataService.h"
#include "game/songs/play/StartPlay.h"

namespace game {

SongDiscoveryItem::Access SongShardDiscoverItem::AccessToSong() const {
    return PlayerDataService::Instance().IsSongPurchased(data_->IdToString()) ? Access::Open : Access::Locked;
}

void SongShardDiscoverItem::OnSongClicked() { Start(data_, PlayTransition::Smooth); }

}  // namespace game
