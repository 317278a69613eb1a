#pragma once

namespace game {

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
