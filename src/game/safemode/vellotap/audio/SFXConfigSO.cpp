/*
 * Looks a key up in three groups, in the order clips, clipsHit, clipsHurt; a key whose clip is
 * null is passed over for the next group.
 */
#include "game/safemode/vellotap/audio/SFXConfigSO.h"

#include "engine/base/Log.h"

namespace game::vellotap {

engine::Clip* SFXConfigSO::GetClipByName(const std::string& nameAudio) const {
    for (const Clips* group : {&clips, &clipsHit, &clipsHurt}) {
        const auto found = group->find(nameAudio);
        if (found != group->end() && found->second) return found->second.Get();
    }
    engine::LogWarning("SFX with name '" + nameAudio + "' not found.");
    return nullptr;
}

}  // namespace game::vellotap
