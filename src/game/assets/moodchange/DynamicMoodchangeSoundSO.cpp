#include "game/assets/moodchange/DynamicMoodchangeSoundSO.h"

namespace game {

void DynamicMoodchangeSoundSO::OnEnabled() {
    for (auto& [mood, sound] : SoundStage) sound.Measure();
}

}  // namespace game
