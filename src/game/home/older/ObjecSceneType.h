#pragma once
#include "game/kit/screens/MergeSceneType.h"

namespace game {

class AnimSwichTabControll;

// One tab of an older tab host.
class ObjecSceneType : public engine::Component {
public:
    MergeSceneType type = MergeSceneType::NONE;
    engine::Ref<AnimSwichTabControll> animSwich;

    void OnChangeScene(MergeSceneType next, MergeSceneType lastTab);
    AnimSwichTabControll* GetAnimSwich() const { return animSwich.Get(); }
    virtual void OnSet(const engine::Any& /*data*/) {}
    DESCRIBED(ObjecSceneType, type, animSwich)
};

}  // namespace game
