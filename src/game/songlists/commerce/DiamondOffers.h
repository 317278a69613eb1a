#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "game/ads/TypeReward.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songlists/list/CellView.h"

namespace engine {
class CanvasGroup;
class Label;
}  // namespace engine

namespace game {

class VisualState;
struct Message;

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

// The offer of one large reward. It fades away when that has been paid.
class OfferItemSonglistOncetime : public OfferItemSonglist {
public:
    engine::Ref<engine::CanvasGroup> fadeCanvas;
    engine::Ref<engine::Label> txtDiamond;
    DESCRIBED(OfferItemSonglistOncetime, fadeCanvas, txtDiamond)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    TypeReward Reward() const override { return TypeReward::RubyOnceTime; }
    void OnRewarded(const Message& message);
    MessageSubscriptions messages_;
};

// A caption, and how many of today's videos for diamonds are left.
class LableLimitVideo : public engine::Component {
public:
    engine::Ref<engine::Label> lblLimitVideo;
    std::string localizeID;
    DESCRIBED(LableLimitVideo, lblLimitVideo, localizeID)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    void Refresh(const Message& = {});
    MessageSubscriptions messages_;
};

}  // namespace game
