/*
 * Switches a canvas group on or off, at once or by a fade, sizes a grid's cells and moves single
 * edges of a box. Both switches kill running tweens first, so an older fade can't overwrite the
 * new state. During a fade isON already gives the target, while isVisible follows the alpha.
 */
#include "game/home/widgets/layout/CanvasGroupController.h"

#include "engine/ui/UiTweens.h"
#include "engine/ui/layout/GridLayout.h"

namespace game {

void CanvasGroupController::OnEnabled() {
    if (!mCanvasGroup) mCanvasGroup = Owner().GetOrAdd<engine::CanvasGroup>();
}

void CanvasGroupController::ToggleOnOff(bool isON, bool affectGameObj) {
    if (!mCanvasGroup) return;
    engine::TheTweens().Kill(*mCanvasGroup);
    mCanvasGroup->alpha = isON ? 1 : 0;
    mCanvasGroup->interactable = mCanvasGroup->blocksTouches = isON;
    if (affectGameObj) Owner().SetActive(isON);
}

void CanvasGroupController::ToggleFadeOnOff(bool isON, float timer, bool affectGameObj) {
    if (!mCanvasGroup) return;
    // Touches change when the fade starts, so a group that is fading out no longer reacts.
    mCanvasGroup->interactable = mCanvasGroup->blocksTouches = isON;
    engine::TheTweens().Kill(*mCanvasGroup);
    engine::Tween fade = engine::FadeTo(*mCanvasGroup, isON ? 1 : 0, timer);
    // Waits for the end, so that a fade-out is seen before the entity is switched off.
    if (affectGameObj) fade.OnComplete({*this, [this, isON] { Owner().SetActive(isON); }});
}

bool CanvasGroupController::isON() const { return mCanvasGroup && mCanvasGroup->interactable; }
bool CanvasGroupController::isVisible() const { return mCanvasGroup && mCanvasGroup->alpha > 0; }
float CanvasGroupController::CanvasWidth() const { return mCanvasGroup ? engine::RectBox::Need(Owner()).Width() : 0; }

engine::Routine ResizeItemWithGroup::Resize() {
    co_await engine::EndOfFrame();
    // Takes three gaps off the width and halves the rest for square cells: a width of 320 with a
    // SPACE of 20 would give 130.
    group->cell = engine::Vec2((engine::RectBox::Need(Owner()).Width() - 3 * SPACE) / 2);
    group->gap = engine::Vec2(SPACE);
    group->padding.x = group->padding.z = 0;
}

namespace RectTransformExtensionsOffset {
void SetLeft(engine::RectBox& rt, float left) { rt.SetOffsets({left, rt.OffsetMin().y}, rt.OffsetMax()); }
// The distance is inward from the right, hence the minus: 10 stores -10. SetTop does the same.
void SetRight(engine::RectBox& rt, float right) { rt.SetOffsets(rt.OffsetMin(), {-right, rt.OffsetMax().y}); }
void SetTop(engine::RectBox& rt, float top) { rt.SetOffsets(rt.OffsetMin(), {rt.OffsetMax().x, -top}); }
void SetBottom(engine::RectBox& rt, float bottom) { rt.SetOffsets({rt.OffsetMin().x, bottom}, rt.OffsetMax()); }
}  // namespace RectTransformExtensionsOffset

}  // namespace game
