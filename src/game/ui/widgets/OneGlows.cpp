/*
 * Enabled buttons share one list, and in each late frame a button searches it for another on the
 * same screen that comes before it and is seen. If there is one it takes state 0, otherwise 1, so
 * no button has to tell the others of a change.
 */
#include "game/ui/widgets/OneGlows.h"

#include "engine/base/PerRun.h"
#include "engine/ui/RectBox.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/views/SVView.h"

namespace game {

using namespace engine;

namespace {

PerRun<std::vector<OneGlows*>> buttons;  // all that are enabled

const Entity& ScreenOf(Entity& object) {  // the popup or the screen that the button is on
    const SVView* popup = object.GetAbove<SVView>();
    return popup ? popup->Owner() : object.Root();
}

}  // namespace

void OneGlows::OnEnabled() { buttons->push_back(this); }
void OneGlows::OnDisabled() { std::erase(*buttons, this); }

bool OneGlows::IsSeen() const {
    const Vec3 middle = RectBox::Need(Owner()).WorldCenter();
    // Only the middle is tested, against each masking box above: a button cut off by less than
    // half still counts as seen.
    for (const Entity* around = Owner().Parent(); around; around = around->Parent()) {
        const RectBox* box = RectBox::Of(*around);
        if (box && box->parts.mask && !box->WorldArea().Contains(Vec2(middle))) return false;
    }
    return true;
}

bool OneGlows::ComesBefore(const OneGlows& other) const {
    // A button that does not lead on wins at any height; among equals the higher middle wins, and
    // at the same height neither comes first.
    if (leadsOn != other.leadsOn) return other.leadsOn;
    return RectBox::Need(Owner()).WorldCenter().y > RectBox::Need(other.Owner()).WorldCenter().y;
}

void OneGlows::OnLateFrame() {
    const Entity& screen = ScreenOf(Owner());
    const auto isBefore = [&](const OneGlows* other) {
        return other != this && other->ComesBefore(*this) && &ScreenOf(other->Owner()) == &screen && other->IsSeen();
    };
    look->SetState(std::ranges::any_of(*buttons, isBefore) ? 0 : 1);
}

}  // namespace game
