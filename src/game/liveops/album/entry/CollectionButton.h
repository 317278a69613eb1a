#pragma once
#include "engine/scene/Entity.h"
#include "game/assets/smart/AssetReference.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Injected.h"
#include "game/liveops/album/ArtistCollectionAnalytic.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class IArtistCollectionManager;
class SignalBus;

// Stands on the album's tab button: locks it until enough songs were started, and opens the pack when it is tapped.
// The tab itself is opened by the button.
class CollectionButton : public engine::Component, public Injected<CollectionButton> {
public:
    engine::Ref<engine::Entity> _lockObject;
    engine::Ref<engine::Button> _collectionButton, _lockButton;  // that of its own object, and one below the lock
    AssetReference _blindBoxEffectTexture;
    engine::Ref<engine::Label> _toolTipText;
    engine::Ref<engine::Entity> _redDot;

    void Construct(Container& resolver, IArtistCollectionManager* manager, SignalBus* signalBus) {
        _resolver = &resolver;
        _manager = manager;
        _signalBus = signalBus;
    }
    void SetLock(bool isLock) const;
    void SetButtonIsEnable(bool isActive) const;
    static bool CanNotPlayEffect();
    DESCRIBED(CollectionButton, _lockObject, _collectionButton, _lockButton, _blindBoxEffectTexture, _toolTipText,
              _redDot)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    void OnClickWhenEnable();
    engine::Routine Refresh();
    engine::Routine TryPlayBlindBoxEffect();
    void CheckRevealPopup() const;
    void UpdateRedDot() const;

    Container* _resolver = nullptr;
    IArtistCollectionManager* _manager = nullptr;
    SignalBus* _signalBus = nullptr;
    std::optional<ArtistCollectionAnalytic> _analytic;
    MessageSubscriptions messages_;
    bool isOpen_ = false;  // shown, and not locked
};

}  // namespace game
