#include "game/songlists/commerce/OfferItemSonglist.h"

#include "game/ads/AdHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/songlists/older/parts/TouchZone.h"
#include "game/ui/states/VisualState.h"

namespace game {

void OfferItemSonglist::OnEnabled() {
    ShowTouchZone(touchZoneVS.Get());
    if (collectVS) collectVS->SetState(0);
}

void OfferItemSonglist::ShowOfferwallButtonClicked() {
    const GameConfigFirebase& remote = ConfigManager::Instance().GameConfigsFrb();
    if (lblOfferWall) lblOfferWall->SetActive(remote.useOfferWall);
    lblVideoRw->SetActive(!remote.useOfferWall);
}

void OfferItemSonglist::OnWatchClicked() const {
    AdHelper::ShowRewardedVideoAds(Reward(), "SongList", "songlist_offer");
}

}  // namespace game
