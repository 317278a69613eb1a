#pragma once
#include "engine/motion/Tween.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Subscription.h"

namespace game {

class IArtistCollectionManager;
class SignalBus;

// A dot that tells of an event until the player has been home during one. It bounces for artist fragments.
class EventNotificationDot : public engine::Component, public Injected<EventNotificationDot> {
public:
    void Construct(IArtistCollectionManager* artistCollectionManager, SignalBus* signalBus);
    DESCRIBED(EventNotificationDot)

private:
    void OnCreated() override;
    void OnEnabled() override { UpdateNotificationDot(); }
    void OnDisabled() override { _bounceTween.Kill(); }
    void OnDestroyed() override { packOpened_.Dispose(); }
    void UpdateNotificationDot();

    IArtistCollectionManager* _artistCollectionManager = nullptr;
    Subscription packOpened_;
    engine::Tween _bounceTween;
};

}  // namespace game
