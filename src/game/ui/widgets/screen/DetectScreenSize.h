#pragma once
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

enum class ScaleScreenType : int { FullHD = 0, Ipad = 1, Promax = 2 };

// The class of the device by its size and shape, decided once a run.
class DetectScreenSize : public MonoSingleton<DetectScreenSize> {
public:
    ScaleScreenType GetScreenType() const { return scaleScreenType; }
    static float DeviceDiagonalSizeInInches();
    DESCRIBED(DetectScreenSize)

private:
    void OnCreated() override;
    ScaleScreenType scaleScreenType = ScaleScreenType::FullHD;
};

}  // namespace game
