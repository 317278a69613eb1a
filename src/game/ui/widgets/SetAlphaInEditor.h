#pragma once
#include "engine/scene/Component.h"

namespace game {

// Shows or hides all pictures and texts below it by their alpha.
class SetAlphaInEditor : public engine::Component {
public:
    void Show() { SetAlpha(1); }
    void Hide() { SetAlpha(0); }
    DESCRIBED(SetAlphaInEditor, Show, Hide)

private:
    void SetAlpha(float alpha) const;
};

}  // namespace game
