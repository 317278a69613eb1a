#pragma once
#include "engine/base/math/Math.h"
#include "engine/input/Key.h"
#include "engine/scene/Component.h"

namespace game {

class TileBase;

// D, F, J and K tap the four lanes on the perfect line. A key cannot move, so its finger does that by itself: it flicks
// a tile with an arrow, and follows a strip for as long as the key is held.
class LaneKeys : public engine::Component {
public:
    static constexpr std::array kKeys{engine::Key::D, engine::Key::F, engine::Key::J, engine::Key::K};
    DESCRIBED(LaneKeys)

private:
    struct Press {
        engine::Ref<TileBase> tile;
        engine::Vec2 place{0};
    };
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;
    engine::Vec2 PressLane(std::size_t lane);
    std::array<Press, kKeys.size()> presses_;
};

}  // namespace game
