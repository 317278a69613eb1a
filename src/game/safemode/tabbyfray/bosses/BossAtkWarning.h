#pragma once
#include "game/safemode/tabbyfray/enemies/Blinker.h"

namespace game::tabbyfray {

// A blinking warning of a boss's attack: with the hero (0), at the right edge of the view (1), or where it was put (2).
class BossAtkWarning final : public engine::Component {
public:
    bool isWarning = true;
    float shrinkTime = 0.3f;
    int warningType = 0;
    void SetWarning(bool w);
    void SetInitialPosition();  // where the hero is now
    void SetWarningType(int t) { warningType = t; }
    DESCRIBED(BossAtkWarning, isWarning, shrinkTime, warningType)

private:
    void OnFrame() override;
    engine::Vec3 PlaceOf(int type) const;
    Blinker blink_;
    engine::Vec3 _initialPosition{0};
};

}  // namespace game::tabbyfray
