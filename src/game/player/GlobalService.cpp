#include "game/player/GlobalService.h"

#include "engine/files/Preferences.h"
#include "game/kit/bus/MessageBus.h"

namespace game {

int GlobalService::CountSongStart() { return engine::ThePreferences().Int("CountSongStart", 0); }

void GlobalService::SetCountSongStart(int count) {
    if (count == CountSongStart()) return;
    engine::ThePreferences().SetInt("CountSongStart", count);
    engine::ThePreferences().Save();
    MessageBus::Announce({MessageBusType::SongStartUpdated, {}});
}

}  // namespace game
