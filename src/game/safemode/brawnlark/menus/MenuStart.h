#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"

namespace engine {
class Animator;
}

namespace game::brawnlark {

// The home menu: Play leads to the pages that explain the game.
class MenuStart final : public engine::Component {
public:
    engine::Ref<engine::Animator> animator;
    engine::Ref<engine::Entity> mainMenuView, tutorialView;
    void PlayGame();
    DESCRIBED(MenuStart, animator, mainMenuView, tutorialView, PlayGame)

private:
    void OnFirstFrame() override { SetStartGame(false); }
    void SetStartGame(bool started);
    engine::Routine ShowTutorial();
    bool isStartGame = false;
};

}  // namespace game::brawnlark
