#pragma once
#include "engine/scene/Entity.h"
#include "game/app/stack/SSController.h"

namespace game {

// The controller of the scene that holds the loading overlay.
class LoadingSceneController : public SSController {
    DESCRIBED(LoadingSceneController)
};

// The background of the transition cover, with a sign that shows while configuration sheets are being loaded.
class ChangeMainBG : public engine::Component {
public:
    engine::Ref<engine::Entity> bg, lazyBgLoading;
    bool inited = false;

    void Init();  // the background fills the screen
    DESCRIBED(ChangeMainBG, bg, lazyBgLoading)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
};

// Counts the loading screens of plays.
class RandomHintLoadingMainGame : public engine::Component {
public:
    enum class HintInScene : int { MENU = 0, MAINGAME = 1 };
    HintInScene hintInScene = HintInScene::MAINGAME;
    DESCRIBED(RandomHintLoadingMainGame, hintInScene)

private:
    void OnEnabled() override;
};

DESCRIBED_ENUM(RandomHintLoadingMainGame::HintInScene, MENU, MAINGAME)

}  // namespace game
