#pragma once
#include "game/safemode/tamborel/field/PerfectZone.h"

namespace game::tamborel {

class TapAreaIndicator;

struct LaneConfig {
    int Count = 3;
    std::vector<engine::Vec3> Points;  // where the fruit of each lane lands
    DESCRIBED(LaneConfig, Count, Points)
};

// Divides the width of the screen into lanes and marks where their fruit lands.
class LaneController final : public engine::Component {
public:
    PerfectZoneConfig _perfectZoneConfig;  // only the height of its middle counts
    LaneConfig _laneConfig;
    engine::Ref<TapAreaIndicator> _tapAreaIndicator;  // a copy for each lane

    void Init(engine::Camera& camera);
    engine::Vec3 GetLanePoint(int index) const;
    DESCRIBED(LaneController, _perfectZoneConfig, _laneConfig, _tapAreaIndicator)
};

}  // namespace game::tamborel
