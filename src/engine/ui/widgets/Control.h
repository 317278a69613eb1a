#pragma once
#include "engine/input/Pointer.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {

class Sprite;

// What all that answers a finger has in common: it can be switched off, gives way under the finger, and looks the part.
class Control : public Component, public IPointerDown, public IPointerUp {
public:
    bool Interactable() const { return interactable_; }  // its own switch; groups above have theirs
    void SetInteractable(bool on) { interactable_ = on; }
    bool Usable() const;
    bool Pressed() const { return pressed_; }

    bool givesWay = true;                       // becomes a little smaller under a finger
    float disabledAlpha = -1;                   // of all of it while it cannot be used; below 0: the style's
    Ref<Sprite> pressedSprite, disabledSprite;  // in place of that of the images on its own object

    // --- what canvases and images ask for
    float Alpha() const;  // of it and all below
    Sprite* Shown() const;

protected:
    void OnEnabled() override;  // overrides of these hooks call the base class
    void OnDisabled() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    DESCRIBED(Control, (Interactable, Sets(&Control::SetInteractable), "interactable"), givesWay, disabledAlpha,
              pressedSprite, disabledSprite)

private:
    void GiveWay(bool down);
    bool interactable_ = true, pressed_ = false;
    Vec3 rest_{1};  // its scale when no finger is on it
    bool gaveWay_ = false;
    Tween moving_;
};

}  // namespace engine
