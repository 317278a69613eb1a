#pragma once
#include "game/kit/signals/Listener.h"

namespace game {

class ThemeController;

// What a theme shows where tiles are to be tapped, in place of the plain line.
class JudgementLine : public Listener {
public:
    virtual void Setup(engine::Entity& lineTransform, ThemeController& themeController) = 0;
    DESCRIBED(JudgementLine)
};

}  // namespace game
