#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Animator;
}

namespace game::brawnlark {

// Plays animations by the beat of the song and not by time: their states take their place in the clip from "Time".
// While nothing else is played, the idle one goes round on the beat.
class SyncedAnimator final : public engine::Component {
public:
    static constexpr const char* RESET_KEY = "Reset";
    static constexpr float RESET_SAFETY = 0.99f;

    float defaultBeatStart = 0, defaultBeatCount = 1;  // of the idle animation
    engine::Ref<engine::Animator> animator;

    void TriggerAnimation(const std::string& key, float beatStart, float beatCount);
    DESCRIBED(SyncedAnimator, defaultBeatStart, defaultBeatCount, animator, isDefaultAnim)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    void ReturnToDefault();
    float currentBeatStart = 0, currentBeatCount = 1;
    bool isDefaultAnim = true;
};

}  // namespace game::brawnlark
