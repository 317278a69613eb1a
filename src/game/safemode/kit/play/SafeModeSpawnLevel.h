#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/kit/SafeModeEventManager.h"
#include "game/safemode/kit/midi/SafeModeNoteData.h"

namespace game::safemode {

// Base of what fills a small game's level: it gets the chart when that is loaded.
class SafeModeSpawnLevel : public engine::Component {
public:
    virtual void Init() {}
    virtual void OnLoadLevelComplete(const EventData& data);
    virtual void SpawnLevel() {}
    DESCRIBED(SafeModeSpawnLevel)

protected:
    void OnCreated() override;
    void OnFirstFrame() override { Init(); }
    std::optional<SafeModeMidiData> safeModeNoteData;
};

}  // namespace game::safemode
