#pragma once
#include "engine/scene/Component.h"

namespace game {

class VisualState;

// A button that glows only while no other one of its screen or popup should be pressed first: of those that can be
// claimed the uppermost that is seen, without any of them the one that leads on. Its states are "Outline" and
// "Glowing".
class OneGlows : public engine::Component {
public:
    engine::Ref<VisualState> look;
    bool leadsOn = false;

    bool IsSeen() const;  // not scrolled away
    DESCRIBED(OneGlows, look, leadsOn)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;
    bool ComesBefore(const OneGlows& other) const;
};

}  // namespace game
