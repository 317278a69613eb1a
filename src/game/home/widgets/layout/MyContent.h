#pragma once
#include "engine/scene/Entity.h"

namespace game {

// Stacks its active children from the top down.
class MyContent : public engine::Component {
public:
    int padding = 10;
    engine::Ref<engine::Entity> rectContent;  // becomes as high as the stack

    void RefreshUI() const;
    DESCRIBED(MyContent, padding, rectContent, RefreshUI)
};

}  // namespace game
