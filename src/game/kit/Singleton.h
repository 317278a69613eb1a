#pragma once

namespace game {

class FeatureConfig;

// Where the whole game finds what there is one of.
class Singleton {
public:
    // The switchable features (see game/config/features/FeatureConfig.h).
    static const game::FeatureConfig& FeatureConfig();
};

}  // namespace game
