#pragma once
#include "engine/scene/Component.h"

namespace game {

enum class HintInScene : int { MENU = 0, MAINGAME = 1 };
DESCRIBED_ENUM(HintInScene, MENU, MAINGAME)

// Counts the hints that players get to see while songs are loaded.
class RandomHintLoadingMainGameUGUI : public engine::Component {
public:
    HintInScene scene = HintInScene::MAINGAME;
    DESCRIBED(RandomHintLoadingMainGameUGUI, scene)

private:
    void OnEnabled() override;
};

}  // namespace game
