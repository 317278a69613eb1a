#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"

namespace game::brawnlark {

class SongData;

// Pages of a comic that explain the game, a tap for each; after the last one it begins.
class TutorialView final : public engine::Component {
public:
    std::vector<engine::Ref<engine::Entity>> tutorialPanels;
    engine::Ref<SongData> songData;  // the song that is played after the pages
    void LoadNextTutorial();
    DESCRIBED(TutorialView, tutorialPanels, songData, LoadNextTutorial)

private:
    void OnCreated() override;
    void OnEnabled() override;
    engine::Routine LoadGame();
    std::size_t tutorialIndex = 0;
    bool loadingGame = false;
};

}  // namespace game::brawnlark
