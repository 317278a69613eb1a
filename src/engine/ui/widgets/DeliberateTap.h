#pragma once
#include "engine/input/Pointer.h"
#include "engine/input/PressGate.h"
#include "engine/scene/Component.h"

namespace engine {

// For a button that starts, pays or buys something: keeps the second of two quick taps from it. Half a second has to
// pass after it was tapped, and after it came under the finger, as it appeared there or as what lay over it went.
// Whoever comes from elsewhere on the screen does not wait.
class DeliberateTap final : public Component, public IPressGate, public IPointerClick {
public:
    bool TakesPress() override;
    DESCRIBED(DeliberateTap)

private:
    void OnEnabled() override;
    void OnFrame() override;
    void OnPointerClick(const PointerEvent&) override;
    enum class Finger : std::uint8_t { Elsewhere, OnCover, OnIt };
    Finger Where() const;
    Vec2 finger_{0};       // where it was last, also while none is down
    double since_ = -1e9;  // when it came under the finger
    double tapped_ = -1e9;
};

}  // namespace engine
