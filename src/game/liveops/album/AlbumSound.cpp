#include "game/liveops/album/AlbumSound.h"

#include "engine/sound/Clip.h"
#include "game/assets/smart/AssetReferenceExtensions.h"
#include "game/audio/AudioEffectManager.h"

namespace game {

engine::Task<> PlayWhenLoaded(AssetReference sound, float pitch) {
    const auto clip = co_await AssetReferenceExtensions::SmartLoad<engine::Clip>(sound);
    if (!clip) co_return;
    if (pitch == 1) AudioEffectManager::Instance().PlaySound(clip, 1, false);
    else AudioEffectManager::Instance().PlaySoundOneShot(clip, 1, pitch);
}

}  // namespace game
