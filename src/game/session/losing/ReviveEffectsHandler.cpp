/*
 * Plays the rewind sound, with the pitch chosen so that the clip fits the animation; without a
 * clip or a positive duration it logs a warning and stays silent.
 */
#include "game/session/losing/ReviveEffectsHandler.h"

#include "engine/sound/Clip.h"
#include "game/audio/AudioEffectManager.h"
#include "game/kit/logging/LogV2.h"

namespace game {

void ReviveEffectsHandler::PlayRewindAudio(float rewindAnimDuration) const {
    if (rewindAnimDuration <= 0 || !rewindAudioClip) {
        return LogV2::LogWarning("Rewind audio clip is not assigned or rewind animation duration is invalid.");
    }
    // A clip of 3 seconds over an animation of 2 gets pitch 1.5. The test above keeps the divisor
    // positive.
    const auto pitch = static_cast<float>(rewindAudioClip->Length()) / rewindAnimDuration;
    AudioEffectManager::Instance().PlaySoundOneShot(rewindAudioClip, 1, pitch);
}

}  // namespace game
