#pragma once
#include "engine/scene/Entity.h"

namespace game::sablestep {

// Shows a word below a lane: how the last step, jump or swing went.
class PromptController final : public engine::Component {
public:
    std::vector<engine::Ref<engine::Entity>> promptSpots;  // of each lane
    engine::Ref<engine::Entity> promptMiss, promptOuch, promptCool;

    void SpawnPromptMiss(int spot) { Show(promptMiss, spot); }
    void SpawnPromptOuch(int spot) { Show(promptOuch, spot); }
    void SpawnPromptCool(int spot) { Show(promptCool, spot); }
    DESCRIBED(PromptController, promptSpots, promptMiss, promptOuch, promptCool)

private:
    void Show(const engine::Ref<engine::Entity>& prompt, int spot);
    static engine::Routine Leave(engine::Ref<engine::Entity> prompt);
};

}  // namespace game::sablestep
