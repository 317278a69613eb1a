#pragma once
#include "game/ads/TypeReward.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songlists/commerce/OfferItemSonglist.h"

namespace engine {
class CanvasGroup;
class Label;
}  // namespace engine

namespace game {

struct Message;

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

}  // namespace game
