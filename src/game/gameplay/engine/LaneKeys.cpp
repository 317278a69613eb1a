#include "game/gameplay/engine/LaneKeys.h"

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "game/gameplay/engine/GamePlayCore.h"

namespace game {

void LaneKeys::OnEnabled() {
    constexpr std::array kKeys{engine::Key::D, engine::Key::F, engine::Key::J, engine::Key::K};
    std::vector<engine::KeyFinger> fingers;
    for (std::size_t lane = 0; lane < kKeys.size(); ++lane) {
        fingers.push_back({kKeys[lane], {*this, [lane] {
                                             const GamePlayCore& core = GamePlayCore::Instance();
                                             const float x = core.GetXByLane(static_cast<int>(lane));
                                             const float y = core.perfectLine->Position().y;
                                             return engine::Vec2(core.cam->WorldToScreen({x, y, 0}));
                                         }}});
    }
    engine::TheInput().SetKeyFingers(std::move(fingers));
    engine::TheInput().UseKeyFingers(true);
}

void LaneKeys::OnDisabled() { engine::TheInput().UseKeyFingers(false); }

}  // namespace game
