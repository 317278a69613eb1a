/*
 * Plays a press and a release as tweens of one or two boxes. The press squashes the normal look
 * and then swaps to the pressed one; the release pops whichever look is showing, swaps back and
 * settles. Poses are told from a rest recorded once, so interrupted moves don't drift, and
 * _current holds the running tween so that the next touch can kill it.
 */
#include "game/ui/widgets/buttons/ButtonPressJuice.h"

#include "engine/ui/UiTweens.h"

namespace game {

constexpr engine::Vec2 kRest{0, 1};

void ButtonPressJuice::Body::Put(engine::Vec2 pose) const {
    if (!box) return;
    // Only the height and the y scale are written; x stays free for others to change.
    box->SetAnchoredPosition({box->AnchoredPosition().x, y + pose.x});
    const engine::Vec3 scale = box->Owner().LocalScale();
    box->Owner().SetLocalScale({scale.x, scaleY * pose.y, scale.z});
}

engine::Tween ButtonPressJuice::Body::Move(engine::Vec2 pose, float seconds, engine::Ease ease) const {
    // Reads the present pose back relative to the rest, the inverse of Put, so a move that cuts
    // another short goes on from where the box stands.
    const auto now = [body = *this] {
        return engine::Vec2(body.box->AnchoredPosition().y - body.y, body.box->Owner().LocalScale().y / body.scaleY);
    };
    const auto put = [body = *this](const engine::Vec2& to) { body.Put(to); };
    return engine::TweenOf<engine::Vec2>(*box, now, put, pose, seconds).SetEase(ease);
}

engine::RectBox* ButtonPressJuice::PressedRect() const {
    return _pressedGroup ? engine::RectBox::Of(_pressedGroup->Owner()) : nullptr;
}

// The rest pose is taken at the first touch: by then layouts have placed the button.
engine::Sequence ButtonPressJuice::Begin() {
    const auto atRest = [](engine::RectBox& box) {
        return Body{box, box.AnchoredPosition().y, box.Owner().LocalScale().y};
    };
    // Only once: at a later touch the box may still be moving, and its pose would be mistaken for
    // the rest.
    if (!normal_.box) {
        normal_ = atRest(_target ? *_target : engine::RectBox::Need(Owner()));
        if (HasSwapGroups()) pressed_ = atRest(*PressedRect());
    }
    _current.Kill();
    engine::Sequence sequence;
    _current = sequence.SetUnscaled().SetTarget(*this);
    return sequence;
}

void ButtonPressJuice::ShowLook(bool pressed) const {
    if (!HasSwapGroups()) return;
    _normalGroup->alpha = pressed ? 0 : 1;
    // The look that has just been hidden returns to rest, ready for the next time it is shown.
    _pressedGroup->alpha = pressed ? 1 : 0;
    (pressed ? normal_ : pressed_).Put(kRest);
}

void ButtonPressJuice::OnPointerDown(const engine::PointerEvent& event) {
    // The first finger owns the button until it lifts; others are ignored, here and in
    // OnPointerUp.
    if (_activePointerId) return;
    _activePointerId = event.finger;
    engine::Sequence press = Begin();
    pressed_.Put(kRest);
    press.Append(normal_.Move({-_pressDropY, _pressSquashScaleY}, _pressDuration, _pressEase));
    press.Call([this] { ShowLook(true); });
}

void ButtonPressJuice::OnPointerUp(const engine::PointerEvent& event) {
    if (_activePointerId != event.finger) return;
    _activePointerId.reset();
    engine::Sequence release = Begin();
    const engine::Vec2 popped{_releasePopY, _releasePopScaleY};
    // A quick tap can end before the press has swapped the looks; then the normal one is popped.
    const bool looksPressed = HasSwapGroups() && _pressedGroup->alpha > 0.5f;
    release.Append((looksPressed ? pressed_ : normal_).Move(popped, _releasePopDuration, engine::Ease::OutQuad));
    release.Call([this, popped] {
        ShowLook(false);
        // The pop may have moved the pressed look, so the normal one takes over at the same pose
        // and the swap doesn't jump.
        normal_.Put(popped);
        _current = normal_.Move(kRest, _releaseSettleDuration, _releaseSettleEase).SetUnscaled();
    });
}

void ButtonPressJuice::OnDisabled() {
    _activePointerId.reset();
    _current.Kill();
    // Without a touch so far there is no recorded rest to return to.
    if (!normal_.box) return;
    normal_.Put(kRest);
    ShowLook(false);
}

}  // namespace game
