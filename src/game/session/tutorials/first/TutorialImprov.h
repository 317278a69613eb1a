#pragma once
#include "game/kit/signals/Listener.h"

namespace game {

// The older hints at a missed tile. They go when the song goes on; how often that happens is counted.
class TutorialImprov : public Listener {
public:
    std::vector<engine::Ref<engine::Entity>> hints;  // two hands and a text
    DESCRIBED(TutorialImprov, hints)

private:
    void OnEnabled() override;
    void OnAudioResume() const;
};

}  // namespace game
