#include "engine/ui/widgets/DrummingGuard.h"

#include "engine/input/Input.h"
#include "engine/input/Pointers.h"
#include "engine/scene/Entity.h"
#include "engine/time/Clock.h"

namespace engine {
namespace {

constexpr double kPause = 0.5;

bool IsOn(const Entity* object, const Touch& touch) {
    if (!object) return false;
    const std::vector<PointerHit> hits = ThePointers().HitsAt(touch.position);
    return !hits.empty() && hits.front().object->IsBelow(*object);
}

}  // namespace

void DrummingGuard::OnEnabled() {
    drummedAt_ = TheClock().unscaledTime;  // a tap that was meant for the play may still come
    isQuiet_ = false;
}

void DrummingGuard::OnFrame() {
    if (isQuiet_) return;
    const double now = TheClock().unscaledTime;
    isQuiet_ = now - drummedAt_ >= kPause;
    for (const Touch& touch : TheInput().Touches()) {
        if (touch.phase == TouchPhase::Began && !IsOn(answer.Get(), touch)) drummedAt_ = now;
    }
}

}  // namespace engine
