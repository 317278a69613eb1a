/*
 * Computes one landing point per lane from what the camera sees and puts a marker on each. Init
 * can be called again whenever the view changes, and must have run before GetLanePoint is of use.
 */
#include "game/safemode/tamborel/field/LaneController.h"

#include "engine/base/Log.h"
#include "engine/base/math/Random.h"
#include "engine/draw/Camera.h"
#include "engine/scene/World.h"
#include "game/safemode/tamborel/field/CameraView.h"
#include "game/safemode/tamborel/field/TapAreaIndicator.h"

namespace game::tamborel {

void LaneController::Init(engine::Camera& camera) {
    const CameraView view(camera);
    const float y = view.HeightAt(_perfectZoneConfig.CenterPointPercentFromBottom);
    const float z = Owner().Position().z;
    _laneConfig.Points.clear();
    for (int i = 0; i < _laneConfig.Count; ++i) {
        // The middle of each lane: three lanes give 1/6, 1/2 and 5/6. In a view from -9 to 9 that
        // is x -6, 0 and 6.
        const float part = (static_cast<float>(i) + 0.5f) / static_cast<float>(_laneConfig.Count);
        _laneConfig.Points.emplace_back(view.Left() + std::clamp(part, 0.0f, 1.0f) * view.width, y, z);
    }
    // Every child goes, so nothing but markers should be kept under this object.
    for (engine::Entity* marker : Owner().Children()) engine::Destroy(*marker);  // made for another screen width
    if (!_tapAreaIndicator) return;
    for (std::size_t i = 0; i < _laneConfig.Points.size(); ++i) {
        engine::Entity& marker = engine::Copy(_tapAreaIndicator->Owner(), &Owner());
        marker.name = "TapAreaIndicator_" + std::to_string(i);
        marker.SetPosition(_laneConfig.Points[i]);
        marker.Get<TapAreaIndicator>()->ShowLane(i);
    }
}

// An index outside the lanes is logged and answered with a random lane, which needs at least one
// point.
engine::Vec3 LaneController::GetLanePoint(int index) const {
    const std::vector<engine::Vec3>& points = _laneConfig.Points;
    if (index >= 0 && index < static_cast<int>(points.size())) return points[static_cast<std::size_t>(index)];
    engine::LogWarning("[LaneController]Index is out of range of lane points.");
    return engine::TheRandom().Pick(points);
}

}  // namespace game::tamborel
