#pragma once
#include "game/app/MergeSceneType.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

// The home screen that has tabs.
class MergeSceneUGUI : public SingletonMono<MergeSceneUGUI> {
public:
    MergeSceneType GetCurrenTab() const { return currentTab; }
    void OpenObjecScene(MergeSceneType type) { currentTab = type; }
    MergeSceneType currentTab = MergeSceneType::HOME;
    DESCRIBED(MergeSceneUGUI, currentTab)
};

}  // namespace game
