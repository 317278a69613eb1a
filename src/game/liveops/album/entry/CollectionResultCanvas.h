#pragma once
#include "game/kit/container/Injected.h"

namespace engine {
class Label;
class RectBox;
class Sprite;
}  // namespace engine

namespace game {

class IArtistCollectionManager;
class SignalBus;

// The album's corner of the result: it slides in when the song had fragments, they fly to it, and it goes again.
class CollectionResultCanvas : public engine::Component, public Injected<CollectionResultCanvas> {
public:
    engine::Ref<engine::RectBox> _hidePos, _showPos, _collectionIconRect;
    engine::Ref<engine::Sprite> _blindBoxIcon;  // the picture that flies to the album
    engine::Ref<engine::Label> _fragmentCountText;

    void Construct(SignalBus& signalBus, IArtistCollectionManager* manager) {
        _signalBus = &signalBus;
        _manager = manager;
    }
    DESCRIBED(CollectionResultCanvas, _hidePos, _showPos, _collectionIconRect, _blindBoxIcon, _fragmentCountText)

private:
    void OnEnabled() override;
    engine::Routine CheckCanShowEffect();
    engine::Routine PlayCollectEffect();

    SignalBus* _signalBus = nullptr;
    IArtistCollectionManager* _manager = nullptr;
};

}  // namespace game
