#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
}

namespace game {

struct ConfigSongDataItem;

// A button for each version of a song, and one for another round of the present one. The first press counts.
class DifficultySelectionUI : public engine::Component {
public:
    using SongPtr = std::shared_ptr<ConfigSongDataItem>;
    using Action = engine::Delegate<void()>;

    engine::Ref<engine::Button> EndlessModeButton;
    engine::Ref<engine::Button> difficultyButton;  // of a template; its copies stand below this object

    void Setup(const SongPtr& currentDifficulty, const std::vector<SongPtr>& difficulties, bool showEndlessModeButton,
               Action onButtonPressed, engine::Delegate<void(const SongPtr&)> onDifficultySelected,
               Action onEndlessModeSelected);

    DESCRIBED(DifficultySelectionUI, EndlessModeButton, difficultyButton)

private:
    void Offer(engine::Button& button, SongPtr song, int place, std::string option, Action choice);
    Action onButtonPressed_;
    bool isProcessing_ = false;
};

}  // namespace game
