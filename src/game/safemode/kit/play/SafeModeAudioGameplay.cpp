/*
 * Takes the current song's clip when a level has loaded and plays it when PlaySong is called,
 * which does nothing as long as the source has no clip.
 */
#include "game/safemode/kit/play/SafeModeAudioGameplay.h"

#include "engine/scene/Entity.h"
#include "engine/sound/AudioSource.h"
#include "game/safemode/kit/menu/SafeModeSettingManager.h"
#include "game/safemode/kit/songs/SafeModeGlobalService.h"

namespace game::safemode {

void SafeModeAudioGameplay::OnCreated() {
    _audioSource = Owner().GetOrAdd<engine::AudioSource>();
    SafeModeEventManager::Subscribe(SafeModeEventID::LoadLevelComplete,
                                    {this, &SafeModeAudioGameplay::OnLoadLevelComplete});
}

void SafeModeAudioGameplay::OnLoadLevelComplete(const EventData&) {
    const engine::Ref<SafeModeSongData> song = SafeModeGlobalService::CurrentSongData();
    // Without a song or clip the source keeps the one it had.
    if (song && song->audioClip) _audioSource->SetClip(song->audioClip);
}

void SafeModeAudioGameplay::PlaySong() {
    if (!_audioSource->GetClip()) return;
    _audioSource->SetTime(0);
    // Read at each start, so a volume changed in the settings counts from the next PlaySong.
    if (!keepsVolume) _audioSource->SetVolume(SafeModeSettingManager::GetSetting(SettingName::MusicVolume));
    _audioSource->Play();
}

}  // namespace game::safemode
