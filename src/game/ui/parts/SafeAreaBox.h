#pragma once
#include "engine/scene/Component.h"

namespace game {

// Keeps a box that fills the screen clear of the phone's notch and corners. See templates/kit/SafeArea.
class SafeAreaBox : public engine::Component {
public:
    bool top = true, bottom = true;
    // What the layout below leaves free by itself, in its own pixels: only a deeper notch moves it.
    float freeTop = 100, freeBottom = 90, freeSides = 0;
    float raised = 0;  // by a banner at the lower edge
    DESCRIBED(SafeAreaBox, top, bottom, freeTop, freeBottom, freeSides)

private:
    void OnEnabled() override { Fit(); }
    void OnFrame() override { Fit(); }
    void Fit() const;
};

}  // namespace game
