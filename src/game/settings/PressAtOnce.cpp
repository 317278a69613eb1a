#include "engine/input/Pointer.h"

namespace game {

// Answers a finger when it comes down, not when it leaves.
class PressAtOnce : public engine::Component, public engine::IPointerDown, public engine::IPointerUp {
public:
    static constexpr double HOLD_TIME = 0.5;
    engine::Event<> pressed;
    bool repeats = false;  // with every fixed step, once the finger has stayed that long
    DESCRIBED(PressAtOnce, pressed, repeats)

private:
    void OnPointerDown(const engine::PointerEvent&) override {
        EndRoutines();
        Start(Repeat());
    }
    void OnPointerUp(const engine::PointerEvent&) override { EndRoutines(); }
    engine::Routine Repeat() {
        pressed();
        co_await engine::UnscaledSeconds(HOLD_TIME);
        while (repeats) {
            pressed();
            co_await engine::NextStep();
        }
    }
};

}  // namespace game
