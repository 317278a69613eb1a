#pragma once
#include "game/ui/slides/AnimHorizontal.h"

namespace game {

// Marks the root of a tab's panel, and tells it when its tab is opened and left.
class ObjectScenePrefab : public engine::Component {
public:
    MergeSceneType mySceneType = MergeSceneType::NONE;
    engine::Ref<AnimHorizontal> myAnimHorizontal;
    engine::Event<> OnOpen, OnClose;
    DESCRIBED(ObjectScenePrefab, mySceneType, myAnimHorizontal, OnOpen, OnClose)
};

}  // namespace game
