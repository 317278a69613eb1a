#pragma once
#include "engine/base/math/Math.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace game {

class SignalBus;
class TileBase;
struct MisSyncedNoteRemovedSignal;
struct ReplaySignal;

// Something laid over a tile while it is in play. The tile provider keeps them and takes back those that are done, or
// whose tile has gone.
class TileOverlay : public Listener, public Injected<TileOverlay> {
public:
    engine::Event<TileOverlay&> OnTapComplete;  // it is done
    engine::Ref<TileBase> _cacheTileBase;       // the tile it lies on; none: it is free

    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }
    virtual void SetUp(TileBase& tile);
    virtual void OnTileHitCompleted(TileBase&) {}
    virtual void OnReplay(const ReplaySignal&);
    void LetGo();  // leaves its tile

    DESCRIBED(TileOverlay)

protected:
    void OnEnabled() override;
    void OnDestroyed() override;
    virtual void Undo(TileBase&) {}  // whatever SetUp has done to the tile
    void LieOn(TileBase& tile, engine::Vec3 place = engine::Vec3(0)) const;
    SignalBus* _signalBus = nullptr;

private:
    void OnMisSyncedNoteRemoved(const MisSyncedNoteRemovedSignal& signal);
    void Forget();
};

}  // namespace game
