#pragma once
#include "game/app/stack/SSSceneManager.h"

namespace game {

// The scene stack of the game, in the scene ScenesManager. It opens the splash screen once the loading overlay is
// there.
class GameSceneManager : public SSSceneManager {
public:
    void ShowGMApprovalProcess();  // the page for those who approve songs; it is loaded when it is first shown
    DESCRIBED(GameSceneManager)

protected:
    void OnFrame() override;
    void OnFirstSceneLoad() override;
    void Quit() override;

private:
    bool TakesKeyBack();
    engine::Ref<engine::Entity> approvalProcess_;
};

}  // namespace game
