#pragma once
#include "game/kit/signals/Listener.h"

namespace game {

class FeverController;

// Starts and ends the fever with the song's moods. A song that reaches the highest mood has its fever for as long as
// that lasts. In any other the changes are counted: it is prepared at the last but one, and displayed from the last on.
class FeverTriggerByMoodChange : public Listener {
public:
    engine::Ref<FeverController> _feverController;
    DESCRIBED(FeverTriggerByMoodChange, _feverController)

private:
    void OnEnabled() override;
    void OnMoodChange(const Message& message);
    void CountChange();
    void Rewind();
    int _moodChangedCount = 0, _lastMoodChangeCode = -1;
};

}  // namespace game
