/*
 * Small unrelated components for pictures, animators and layout. Most do their work once, when
 * created or on the first frame, by setting an animator's flag or hooking onto its events; the
 * scroller moves its picture every frame. Fit retries in a routine until the layout has sizes, and
 * the callback trigger calls whatever is registered under a number.
 */
#include "game/effects/designer/SmallAnimations.h"

#include "engine/base/Log.h"
#include "engine/draw/Texture.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/animators/Animator.h"
#include "engine/time/Clock.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/RectBox.h"
#include "game/effects/Showing.h"

namespace game {

using engine::TheClock;

void RawImageScroller::OnCreated() {
    if (!_rawImage) _rawImage = Owner().Get<engine::RawImage>();
    if (!_rawImage) {
        engine::LogWarning("[RawImageScroller] RawImage is not assigned.");
        SetEnabled(false);
    } else if (_rawImage->texture) {
        // The visible part moves past the texture's edge as it scrolls, so the texture has to
        // repeat there.
        _rawImage->texture->SetRepeats(true);
    }
}

void RawImageScroller::OnFrame() {
    if (!_rawImage) return;
    engine::Rect& part = _rawImage->part;
    // A shift by 1 is a whole repeat and looks the same, so wrapping is unseen and keeps the
    // offset small.
    part.x = Wrapped(part.x + _scrollSpeedX * TheClock().delta, 1);
    part.y = Wrapped(part.y + _scrollSpeedY * TheClock().delta, 1);
}

void TreeAnimation::OnFirstFrame() {
    auto* animator = Owner().Get<engine::Animator>();
    // Each tree draws its own delay of up to two seconds, so trees shown together do not sway in
    // step.
    if (animator)
        engine::After(EffectChance().Float(0, 2), {*animator, [animator] { animator->SetBool("isAnim", true); }});
}

void FinalAtkObj::OnFirstFrame() {
    if (auto* animator = Owner().Get<engine::Animator>()) animator->SetBool("isPlay", true);
}

void EndHide::OnCreated() {
    auto* animator = Owner().Get<engine::Animator>();
    if (!animator) return;
    animator->left += {*this, [this](const std::string& left) {
                           if (left == state) Owner().SetActive(false);
                       }};
}

void ShowSkipTextForFreeStart::OnCreated() { Owner().SetActive(false); }

// Tries every tenth of a second until the target has a size, then sets the width once. A room of
// 1600 by 900 with a native size of 1000 by 500 gives 1000 * 900 / 500 = 1800; a room no wider
// than high gives its own width.
engine::Routine FitWidthAspect::Fit() {
    while (target && me) {
        const engine::Vec2 room = target->Size();
        const bool isLaidOut = room.x > 0 && room.y > 0;
        // Keeps the group invisible until it can be fitted, so the unfitted width is not seen.
        if (meGroup) meGroup->alpha = isLaidOut ? 1 : 0;
        if (isLaidOut) {
            me->SetSizeDelta(
                {room.x > room.y ? nativeSizeTarget.x * room.y / nativeSizeTarget.y : room.x, me->Height()});
            break;
        }
        co_await engine::Seconds(0.1f);
    }
}

void AnimatorEventCallbackTrigger::ExecuteCallbacks(int id) const {
    for (std::size_t i = 0; i < _callbackTable.size(); ++i) {  // a callback may remove all of them
        if (_callbackTable[i].id == id) _callbackTable[i].called();
    }
    // Looked up only after the table's callbacks have run, so it sees what they added or removed.
    if (const auto added = added_.find(id); added != added_.end()) added->second();
}

void AnimatorEventCallbackTrigger::UnsubscribeNonPersistentCallback(int id, const Callback& callback) {
    // Uses find, so an unknown id is ignored and leaves no empty entry behind.
    if (const auto added = added_.find(id); added != added_.end()) added->second -= callback;
}

}  // namespace game
