#include "game/safemode/kit/play/SafeModeSpawnLevel.h"

namespace game::safemode {

void SafeModeSpawnLevel::OnCreated() {
    SafeModeEventManager::Subscribe(SafeModeEventID::LoadLevelComplete,
                                    {this, &SafeModeSpawnLevel::OnLoadLevelComplete});
}

void SafeModeSpawnLevel::OnLoadLevelComplete(const EventData& data) {
    const auto* chart = Payload<SafeModeMidiData>(data);
    if (!chart) return;
    safeModeNoteData = *chart;
    SpawnLevel();
}

}  // namespace game::safemode
