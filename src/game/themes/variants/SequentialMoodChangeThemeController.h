#pragma once
#include "game/kit/bus/Message.h"
#include "game/themes/core/ThemeController.h"

namespace game {

// Shows its backgrounds in their order, whatever mood comes.
class SequentialMoodChangeThemeController : public ThemeController {
public:
    bool _wrapAround = true;  // begins again after the last background; otherwise it stays with that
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
