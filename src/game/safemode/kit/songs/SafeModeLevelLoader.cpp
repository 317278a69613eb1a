#include "game/safemode/kit/songs/SafeModeLevelLoader.h"

#include "engine/base/Log.h"
#include "game/safemode/kit/SafeModeEventManager.h"
#include "game/safemode/kit/SafeModeSceneManager.h"
#include "game/safemode/kit/midi/SafeModeMidiParser.h"
#include "game/ui/LocalizationData.h"

namespace game::safemode {

engine::Task<> SafeModeLevelLoader::LoadChosenSong() {
    co_await SafeModeGlobalService::LoadSafeModeSongData(SafeModeGlobalService::CurrentSongName());
    if (!SafeModeGlobalService::CurrentSongData()) SafeModeGlobalService::SetCurrentSongData(DefaultSongData);
    LoadLevel(SafeModeGlobalService::CurrentSongData());
}

void SafeModeLevelLoader::LoadLevel(engine::Ref<SafeModeSongData> songData) {
    if (!songData) return;
    SafeModeMidiData chart = HandleMidiData(SafeModeMidiParser::ParseMidiData(songData->MidiBytes()));
    if (chart.allNotes.empty()) {
        engine::LogError("[SafeMode] There is nothing to play in " + songData->midiFile);
        SafeModeSceneManager::LoadSceneWithToast(homeScene, LocalizationData::Get("arcade.song_failed"));
        return;
    }
    SafeModeGlobalService::CurrentMidiData() = chart;
    SafeModeEventManager::RaiseEvent(SafeModeEventID::LoadLevelComplete, {chart});
}

}  // namespace game::safemode
