/*
 * Places a panel by the shape of the screen and shifts it while the profile bar is open. The first
 * fit comes half a second after the first frame, and later ones with each OnMoveMenu message.
 * Every fit is computed from the screen's size, so repeated messages do not add up.
 */
#include "game/legacy/menus/widgets/MoveObject.h"

#include "engine/draw/Screen.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/RectBox.h"
#include "game/legacy/menus/OlderLayout.h"

namespace game {
namespace {
constexpr float kBar = 155, kSeconds = 0.25f;

// x of `middleAndHeight` is the vertical place and y the height; the panel's horizontal place is
// kept.
void Fit(engine::RectBox& panel, engine::Vec2 middleAndHeight) {
    panel.SetAnchoredPosition({panel.AnchoredPosition().x, middleAndHeight.x});
    panel.SetHeight(middleAndHeight.y);
}
}  // namespace

void MoveObject::OnCreated() {
    if (content) rest_ = content->LocalPosition().y;
}
void MoveObject::OnEnabled() {
    if (OlderLayout() == ABSceneThemesAug2::Op4) {
        messages_.Add(MessageBusType::OnMoveMenu, {this, &MoveObject::OnMoveMenu});
    }
}
void MoveObject::OnFirstFrame() {
    if (OlderLayout() == ABSceneThemesAug2::Op4) engine::After(0.5, {*this, [this] { SetupScreen(); }});
}

engine::RectBox* MoveObject::GetPanel() const {
    if (panelScale) return panelScale.Get();
    const auto active = std::ranges::find_if(panels, [](const auto& panel) { return panel->Owner().Active(); });
    // With no active panel the first is taken, so `panels` must not be empty when panelScale is
    // unset.
    return (active == panels.end() ? panels.front() : *active).Get();
}

engine::Vec2 MoveObject::FitFor(engine::Vec2 screen) const {
    const float shape = 0.5625f / (screen.x / screen.y);  // 1 on a screen of 9:16
    // 9:16 gives 1 and takes the first; 2:3 gives about 0.84 and takes scaleFor2_3; 3:4 gives 0.75
    // and takes scaleFor3_4.
    return shape >= 0.99f ? scaleFor9_16 : shape > 0.8f ? scaleFor2_3 : scaleFor3_4;
}
void MoveObject::SetupScreen() const { Fit(*GetPanel(), FitFor(engine::TheScreen().Size())); }
void MoveObject::SetPanel(bool isReset) const {
    const engine::Vec2 fit = FitFor(engine::TheScreen().Size());
    // With moveValue at -155, {114, 906} becomes {36.5, 1061}.
    Fit(*GetPanel(), isReset ? fit : fit + engine::Vec2(moveValue / 2, -moveValue));
}

void MoveObject::OnMoveMenu(const Message& message) {
    const bool isBarHidden = message.data.Or(true);
    if (content) {
        move_.Kill();
        // Aims from the height noted in OnCreated, so an interrupted move still ends in the right
        // place.
        move_ = engine::MoveLocalYTo(*content, isBarHidden ? rest_ : rest_ - kBar, kSeconds);
    }
    SetPanel(isBarHidden);
}

}  // namespace game
