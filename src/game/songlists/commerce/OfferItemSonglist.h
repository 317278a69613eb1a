#pragma once
#include "engine/scene/Entity.h"
#include "game/ads/TypeReward.h"
#include "game/songlists/list/CellView.h"

namespace game {

class VisualState;

// A cell that tells where diamonds can be earned: on the offer wall, or with a video.
class OfferItemSonglist : public ItemInSongList {
public:
    engine::Ref<engine::Entity> lblOfferWall, lblVideoRw;
    engine::Ref<VisualState> touchZoneVS, collectVS;

    void ShowOfferwallButtonClicked();
    void OnWatchClicked() const;  // the video that pays
    DESCRIBED(OfferItemSonglist, lblOfferWall, lblVideoRw, touchZoneVS, collectVS, ShowOfferwallButtonClicked,
              OnWatchClicked)

protected:
    void OnEnabled() override;
    virtual TypeReward Reward() const { return TypeReward::Ruby; }
};

}  // namespace game
