/*
 * Joins component and transition view in one base; showing and hiding are left to derived classes.
 */
#pragma once
#include "engine/scene/Component.h"
#include "game/ui/transitions/ITransitionManager.h"

namespace game {

class SV_TransitionView : public engine::Component, public ITransitionView {
    DESCRIBED(SV_TransitionView)
};

}  // namespace game
