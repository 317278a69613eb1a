#pragma once
#include "game/ads/VideoFailureWatch.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Label;
}

namespace game {

struct Message;

// Offers some revives at once, for one video. Whoever shows it grants them.
class ExtraRevivePackageManager : public Listener {
public:
    engine::Ref<engine::Label> extraReviveCount;
    engine::Event<> OnRewarded;

    void OnClick();
    DESCRIBED(ExtraRevivePackageManager, extraReviveCount, OnRewarded, OnClick)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnRewardMessage(const Message&) { OnRewarded(); }
    void OnVideoOver() { isWaiting_ = false; }

    VideoFailureWatch video_;
    bool isWaiting_ = false;
};

}  // namespace game
