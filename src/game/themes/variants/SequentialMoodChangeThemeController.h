#pragma once
#include "game/kit/bus/Message.h"
#include "game/themes/core/ThemeController.h"

namespace game {

// Shows its backgrounds in their order, whatever mood comes.
class SequentialMoodChangeThemeController : public ThemeController {
public:
    bool _wrapAround = true;  // else it stays with the last one
    int _startMoodIndex = 0;

    int GetNextMoodIndex();
    int GetCurrentMoodIndex() const { return _currentMoodIndex; }
    void SetMoodIndex(int index);
    void ResetMoodIndex() { _currentMoodIndex = _startMoodIndex; }
    DESCRIBED(SequentialMoodChangeThemeController, _wrapAround, _startMoodIndex)

protected:
    void OnCreated() override;
    void OnMoodChange(const Message& message) override;

private:
    int _currentMoodIndex = 0;
};

}  // namespace game
