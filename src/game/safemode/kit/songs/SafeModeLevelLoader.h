#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Task.h"
#include "game/safemode/kit/SafeModeSceneName.h"
#include "game/safemode/kit/songs/SafeModeGlobalService.h"

namespace game::safemode {

// Loads the chosen song when the play's scene starts, and announces its chart. Without notes there is nothing to play:
// the player is taken back, and told.
class SafeModeLevelLoader : public engine::Component {
public:
    engine::Ref<SafeModeSongData> DefaultSongData;  // when none was chosen
    SafeModeSceneName homeScene = SafeModeSceneName::SafeMode_GameSelection;

    void LoadLevel(engine::Ref<SafeModeSongData> songData);
    virtual SafeModeMidiData HandleMidiData(SafeModeMidiData chart) { return chart; }
    DESCRIBED(SafeModeLevelLoader, DefaultSongData, homeScene)

protected:
    void OnFirstFrame() override { LoadChosenSong(); }

private:
    engine::Task<> LoadChosenSong();
};

}  // namespace game::safemode
