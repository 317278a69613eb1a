#pragma once
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/liveops/album/book/ArtistSticker.h"

namespace engine {
class Button;
class Label;
class Particles;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace game {

class IArtistCollectionManager;
class SignalBus;
class SimpleItemUI;

// Above the album's pages: how much of it is complete, and what all of it pays.
class ArtistCollectionMainHeader : public engine::Component, public Injected<ArtistCollectionMainHeader> {
public:
    engine::Ref<engine::ProgressBar> _progressSlider;
    engine::Ref<engine::Label> _progressText;
    engine::Ref<engine::Button> _claimButton;
    engine::Ref<SimpleItemUI> _rewardItem;  // is copied for each reward
    std::map<std::string, engine::Ref<engine::Sprite>> _rewardIcons;
    engine::Ref<engine::Particles> _fillBarEffect;  // while all of it is complete
    std::vector<ActiveWhen> _activeWhenCompleteObjs, _activeWhenClaimObjs;

    void Construct(IArtistCollectionManager* manager, SignalBus* signalBus) {
        _manager = manager;
        _signalBus = signalBus;
    }
    void SetCollectionSetId(std::string id);  // the letters of all sets that are shown
    void UpdateUI();
    void OnClaimButtonClick();
    DESCRIBED(ArtistCollectionMainHeader, _progressSlider, _progressText, _claimButton, _rewardItem, _rewardIcons,
              _fillBarEffect, _activeWhenCompleteObjs, _activeWhenClaimObjs)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override {
        subscriptions_.Dispose();
        messages_.Clear();
    }
    void UpdateCompletion() const;
    engine::Routine UpdateLater();
    engine::Routine UpdateRewards();

    IArtistCollectionManager* _manager = nullptr;
    SignalBus* _signalBus = nullptr;
    SubscriptionBag subscriptions_;
    MessageSubscriptions messages_;
    std::string _collectionSetId;
    std::vector<engine::Ref<SimpleItemUI>> items_;
    engine::Started rewards_;
};

}  // namespace game
