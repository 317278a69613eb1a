#pragma once
#include "engine/input/Pointer.h"
#include "engine/input/PressGate.h"
#include "engine/scene/Component.h"

namespace engine {

// For a button that starts, pays or buys something: keeps the second of two quick taps from it. Half a second has to
// pass after it was tapped, and after it came to where the last press was, as it appeared there or as what lay over it
// went. Whoever pressed elsewhere before does not wait, and neither does a mouse that only hovers there.
class DeliberateTap final : public Component, public IPressGate, public IPointerClick {
public:
    bool TakesPress() override;
    DESCRIBED(DeliberateTap)

private:
    void OnEnabled() override;
    void OnFrame() override;
    void OnPointerClick(const PointerEvent&) override;
    enum class Place : std::uint8_t { Elsewhere, OnCover, OnIt };
    Place Where() const;   // of the last press
    Vec2 pressed_{0};      // there; the one that asks to be taken does not count yet
    double since_ = -1e9;  // when the button came there
    double tapped_ = -1e9;
};

}  // namespace engine
