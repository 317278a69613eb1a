#pragma once
#include "engine/base/events/Event.h"
#include "engine/scene/Component.h"

namespace game {

// Tells when its box has been in the middle band of the screen for two seconds, with nothing lying over it.
class Impression : public engine::Component {
public:
    bool hiddenByPopups = false;  // popups count as lying over it; otherwise only screens do
    engine::Event<> seen;         // once for each stretch of being visible

    void Restart() { visibleFor_ = 0; }
    DESCRIBED(Impression, hiddenByPopups, seen)

private:
    void OnDisabled() override { Restart(); }
    void OnFixedStep() override;
    bool IsVisible() const;
    float visibleFor_ = 0;
};

}  // namespace game
