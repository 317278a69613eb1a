#pragma once
#include "engine/scene/Component.h"

namespace game {

// Marks a hint that a free start does not need: its object hides as soon as it is made.
class ShowSkipTextForFreeStart : public engine::Component {
public:
    DESCRIBED(ShowSkipTextForFreeStart)

private:
    void OnCreated() override;
};

}  // namespace game
