#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {

class CanvasGroup;

// Lets its object come and go the way the style's moves say.
//
//     "Entrance": { "comes": "popupIn", "goes": "popupOut" }
class Entrance final : public Component {
public:
    std::string comes = "popupIn", goes = "popupOut";
    float delay = 0;
    Event<> arrived, left;
    void Arrive();        // also happens by itself whenever its object becomes active
    void Leave();         // the object is inactive when it is gone
    void LeaveForGood();  // the object is destroyed when it is gone

protected:
    void OnCreated() override;
    void OnEnabled() override { Arrive(); }
    void OnDisabled() override;
    DESCRIBED(Entrance, comes, goes, delay, arrived, left, Arrive, Leave, LeaveForGood)

private:
    void Show(float part);  // of the way to its own place
    void Go(bool forGood);
    CanvasGroup& Group();
    Vec3 scale_{1};
    float fromScale_ = 1, fromAlpha_ = 1, rise_ = 0;
    float below_ = 0;  // its own place, which layouts may change meanwhile
    bool moving_ = false, leaving_ = false;
    Tween tween_;
};

}  // namespace engine
