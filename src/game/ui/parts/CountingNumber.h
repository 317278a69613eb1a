#pragma once
#include "engine/base/events/Event.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace game {

// A number that counts to its new value, for the label beside it. See templates/kit/CountingNumber.
class CountingNumber : public engine::Component {
public:
    std::string pattern = "{0:N0}";  // as for engine::Format: "+{0}", "{0}%"
    float seconds = 0.5f;
    engine::Ease ease = engine::Ease::OutQuad;
    engine::Event<> arrived;

    void Set(std::int64_t value);      // at once
    void CountTo(std::int64_t value);  // from what it shows now
    void Skip() { counting_.Complete(); }
    std::int64_t Shown() const { return shown_; }
    DESCRIBED(CountingNumber, pattern, seconds, ease, arrived, Set, CountTo, Skip)

private:
    void Show(std::int64_t value);
    void Arrive() { arrived(); }
    std::int64_t shown_ = 0;
    engine::Tween counting_;
};

}  // namespace game
