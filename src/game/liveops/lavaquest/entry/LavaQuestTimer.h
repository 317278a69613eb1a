#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace game {

class LavaQuestService;

// Counts down to the end of the quest, or to that of its rest. Without either it says 00:00:00.
class LavaQuestTimer : public engine::Component {
public:
    engine::Ref<engine::Label> text;
    bool _showCooldownCountdown = true;

    void Initialize(LavaQuestService& lavaQuestService);
    DESCRIBED(LavaQuestTimer, text, _showCooldownCountdown)

private:
    void OnFrame() override;
    std::string TimeLeft() const;

    LavaQuestService* _lavaQuestService = nullptr;
    float _elapsed = 0;  // since it was written
};

}  // namespace game
