#include "engine/ui/widgets/DrummingGuard.h"

#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/input/Pointers.h"
#include "engine/scene/Entity.h"
#include "engine/time/Clock.h"
#include "engine/ui/widgets/Control.h"

namespace engine {
namespace {

constexpr double kPause = 0.5;
constexpr float kSameLane = 0.4f;  // inches from side to side; lanes are wider

}  // namespace

void DrummingGuard::OnEnabled() {
    drummedAt_ = TheClock().unscaledTime;  // a tap that was meant for the play may still come
    last_ = TheInput().LastPress();
    isQuiet_ = false;
}

void DrummingGuard::OnFrame() {
    Listen();
    last_ = TheInput().LastPress();
}

bool DrummingGuard::TakesPress() {
    Listen();  // the press that asks may itself be drumming
    return isQuiet_;
}

void DrummingGuard::Listen() {
    if (isQuiet_) return;
    const double now = TheClock().unscaledTime;
    const bool isCalm = now - last_.when >= kPause;
    bool isMeant = isCalm;
    for (const Touch& touch : TheInput().Touches()) {
        if (touch.phase != TouchPhase::Began) continue;
        const IPointerClick* answer = AnswerAt(touch.position);
        const bool isSameLane = std::abs(touch.position.x - last_.at.x) < kSameLane * TheScreen().dpi;
        isMeant = answer && (isCalm || (isSameLane && answer == AnswerAt(last_.at)));
        if (!isMeant) drummedAt_ = now;
    }
    isQuiet_ = isMeant && now - drummedAt_ >= kPause;
}

const IPointerClick* DrummingGuard::AnswerAt(Vec2 place) const {
    const std::vector<PointerHit> hits = ThePointers().HitsAt(place);
    const Entity* object = hits.empty() ? nullptr : hits.front().object.Get();
    if (!object || (refusal && object->IsBelow(*refusal))) return nullptr;
    // What fills the screen behind the buttons does not give way, and lies under every lane.
    const auto* control = object->GetAbove<Control>();
    return control && !control->givesWay ? nullptr : object->GetAbove<IPointerClick>();
}

}  // namespace engine
