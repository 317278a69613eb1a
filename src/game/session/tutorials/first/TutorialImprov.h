#pragma once
#include "engine/scene/Component.h"

namespace game {

// The older hints at a missed tile. They go when the song goes on, and that is counted.
class TutorialImprov : public engine::Component {
public:
    std::vector<engine::Ref<engine::Entity>> hints;  // two hands and a text
    DESCRIBED(TutorialImprov, hints)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnAudioResume() const;
};

}  // namespace game
