#pragma once
#include "game/kit/screens/MergeSceneType.h"

namespace game {

// The switch state that the tabs of an older menu share, so that buttons and the back key can wait for a slide.
class StateSwichAnimControl : public engine::Component {
public:
    static engine::Ref<StateSwichAnimControl>& Instance();  // the one created last
    static MergeSceneType currentSceneSwitchActive();       // the tab or overlay that has the back key
    static MergeSceneType beforeSceneSwichAvtive();
    static void SetCurrentSceneSwitchActive(MergeSceneType type);

    bool verticalRunning = false, horizontalRunning = false;
    bool activeInScene = true;  // the tab that is shown has settled
    DESCRIBED(StateSwichAnimControl)

private:
    void OnCreated() override { Instance() = *this; }
};

}  // namespace game
