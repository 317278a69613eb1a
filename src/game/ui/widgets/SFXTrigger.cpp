/*
 * Looks a name up in the table and plays its clip at its volume; an unknown name plays nothing.
 */
#include "game/ui/widgets/SFXTrigger.h"

#include "game/audio/AudioEffectManager.h"

namespace game {

void SFXTrigger::PlayAudioClip(std::string key) {
    const auto found = _audioDataMap.find(key);
    if (found != _audioDataMap.end())
        AudioEffectManager::Instance().PlaySound(found->second.Clip, found->second.Volume);
}

}  // namespace game
