#include "game/gameplay/engine/LaneKeys.h"

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/input/Pointers.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/tiles/TileGesture.h"

namespace game {

void LaneKeys::OnEnabled() {
    std::vector<engine::KeyFinger> fingers;
    for (std::size_t lane = 0; lane < kKeys.size(); ++lane) {
        fingers.push_back({kKeys[lane], {*this, [this, lane] { return PressLane(lane); }}});
    }
    engine::TheInput().SetKeyFingers(std::move(fingers));
    engine::TheInput().UseKeyFingers(true);
}

void LaneKeys::OnDisabled() { engine::TheInput().UseKeyFingers(false); }

engine::Vec2 LaneKeys::PressLane(std::size_t lane) {
    const GamePlayCore& core = GamePlayCore::Instance();
    engine::Vec3 onLine(core.GetXByLane(static_cast<int>(lane)), core.perfectLine->Position().y, 0);
    // The head of a strip may lean out of its lane.
    const auto due = std::ranges::find_if(core.activeTiles, [&](const auto& tile) {
        return !tile->isHit && tile->lane == static_cast<int>(lane) && tile->IsYInsideTouchableRange(onLine);
    });
    if (due != core.activeTiles.end()) onLine.x = (*due)->GetPosXByY(onLine.y);
    const engine::Vec2 place(core.cam->WorldToScreen(onLine));
    const auto hits = engine::ThePointers().HitsAt(place);
    presses_[lane] = {hits.empty() ? nullptr : hits.front().object->GetAbove<TileBase>(), place};
    return place;
}

void LaneKeys::OnFrame() {
    for (std::size_t lane = 0; lane < kKeys.size(); ++lane) {
        auto& [tile, place] = presses_[lane];
        if (!tile) continue;
        if (!engine::TheInput().Held(kKeys[lane]) || !tile->Active()) {
            tile = nullptr;
            continue;
        }
        const engine::FingerSource finger{engine::FingerSource::Is::Key, static_cast<std::int64_t>(kKeys[lane])};
        engine::TheInput().ReportMove(finger, TileGesture(*tile, place));
    }
}

}  // namespace game
