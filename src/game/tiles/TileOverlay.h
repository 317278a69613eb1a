#pragma once
#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"

namespace game {

class SignalBus;
class TileBase;
struct MisSyncedNoteRemovedSignal;
struct ReplaySignal;

// Something laid over a tile while it is in play. The tile provider keeps them and takes back those that are done.
class TileOverlay : public engine::Component, public Injected<TileOverlay> {
public:
    engine::Event<TileOverlay&> OnTapComplete;  // it is done
    engine::Ref<TileBase> _cacheTileBase;       // the tile it lies on

    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }
    virtual void SetUp(TileBase& tile);
    virtual void OnTileHitCompleted(TileBase&) {}
    virtual void OnReplay(const ReplaySignal&);

    DESCRIBED(TileOverlay)

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    SignalBus* _signalBus = nullptr;

private:
    void OnMisSyncedNoteRemoved(const MisSyncedNoteRemovedSignal& signal);
};

}  // namespace game
