#pragma once
#include "engine/ui/widgets/Control.h"

namespace engine {

//     "Button": { "clicked": "..:Popup.Close" }
class Button final : public Control, public IPointerClick {
public:
    Event<> clicked;
    void Click();  // as if it were tapped, if it can be used

protected:
    void OnPointerClick(const PointerEvent&) override { Click(); }
    DESCRIBED(Button, clicked, Click)
};

}  // namespace engine
