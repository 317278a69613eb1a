#include "game/safemode/kit/play/SafeModeHitSound.h"

#include "engine/scene/Entity.h"
#include "engine/sound/AudioSource.h"
#include "game/safemode/kit/menu/SafeModeSettingManager.h"

namespace game::safemode {

void SafeModeHitSound::OnEnabled() {
    auto* source = Owner().Get<engine::AudioSource>();
    if (!source) return;
    source->Stop();
    source->SetVolume(SafeModeSettingManager::GetSetting(SettingName::SfxVolume));
    source->Play();
}

}  // namespace game::safemode
