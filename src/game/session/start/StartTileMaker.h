#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"

namespace game {

class TileSet;
class TileStart;

// Makes the tile that starts a play, below its own object.
class StartTileMaker : public engine::Component, public Injected<StartTileMaker> {
public:
    void Construct(Container& resolver) { resolver_ = &resolver; }

    // Makes the tile set's own start tile, or one that shows a new player what to do.
    TileStart& MakeFirst(const TileSet& tileSet);
    TileStart& Make(const TileStart& source) const;
    static void Discard(TileStart& tile);
    static engine::Color TextColorOf(const TileStart& tile);  // white when it has no text

    DESCRIBED(StartTileMaker)

private:
    Container* resolver_ = nullptr;
};

}  // namespace game
