#pragma once
#include "engine/base/math/Math.h"

namespace game {

struct Message;

enum class NotchScreenOrientaton : int { Landscape = 0, Portrait = 1 };

DESCRIBED_ENUM(NotchScreenOrientaton, Landscape, Portrait)

struct NotchScreenUtils {
    // Whether the safe area leaves out the lower edge, or in landscape the left one.
    static bool IsNotchScreen(NotchScreenOrientaton orientation);
    static engine::Rect GetAreaSafe();
};

// Fits its box into the safe area, except while a banner at the top has made room already.
class DetectNotchScreen : public engine::Component {
public:
    bool skipReset = false;  // it takes no notice of the banner
    DESCRIBED(DetectNotchScreen, skipReset)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnTopBannerStatus(const Message& message);
    void Fit(bool isBannerShown) const;
};

}  // namespace game
