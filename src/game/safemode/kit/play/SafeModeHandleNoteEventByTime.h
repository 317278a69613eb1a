#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/kit/SafeModeEventManager.h"
#include "game/safemode/kit/midi/SafeModeNoteData.h"

namespace game::safemode {

class SafeModeGameplayCore;

// Tells of each note of the chart when the song has reached it.
class SafeModeHandleNoteEventByTime : public engine::Component {
public:
    virtual void OnLoadLevelComplete(const EventData& data);
    virtual void HandleNoteEvent();
    DESCRIBED(SafeModeHandleNoteEventByTime)

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    engine::Ref<SafeModeGameplayCore> CoreInstance;
    std::optional<SafeModeMidiData> _safeModeNoteData;
    std::size_t _currentNoteIndex = 0;
};

}  // namespace game::safemode
