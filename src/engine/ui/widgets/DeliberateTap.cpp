#include "engine/ui/widgets/DeliberateTap.h"

#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/input/Pointers.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"

namespace engine {
namespace {

constexpr double kWait = 0.5;
constexpr float kSlipInches = 0.25f;  // between two quick taps

}  // namespace

void DeliberateTap::OnEnabled() {
    pressed_ = TheInput().LastPress().at;
    since_ = TheClock().unscaledTime;
}
void DeliberateTap::OnFrame() {
    pressed_ = TheInput().LastPress().at;
    if (Where() == Place::OnCover) since_ = TheClock().unscaledTime;
}
void DeliberateTap::OnPointerClick(const PointerEvent&) { tapped_ = TheClock().unscaledTime; }

bool DeliberateTap::TakesPress() {
    const double now = TheClock().unscaledTime;
    if (now - tapped_ < kWait) return false;
    // What still lies over a part of it is no reason to wait.
    return now - since_ >= kWait || Where() != Place::OnIt;
}

DeliberateTap::Place DeliberateTap::Where() const {
    const Canvas* canvas = Canvas::Of(Owner());
    if (!canvas) return Place::Elsewhere;
    const Rect area = RectBox::Need(Owner()).Area();
    const Vec2 local = Canvas::PointOn(Owner(), pressed_);
    const Vec2 nearest = glm::clamp(local, {area.x + 1, area.y + 1}, {area.Right() - 1, area.Top() - 1});
    const Vec2 place = canvas->ToScreen(Owner().ToWorld({nearest, 0}));
    if (glm::length(place - pressed_) > kSlipInches * TheScreen().dpi) return Place::Elsewhere;
    const std::vector<PointerHit> hits = ThePointers().HitsAt(place);
    return !hits.empty() && hits.front().object->IsBelow(Owner()) ? Place::OnIt : Place::OnCover;
}

}  // namespace engine
