#pragma once

namespace game {

// Fever: a streak of perfect hits makes everything count double.
class IFeverModeController {
public:
    virtual ~IFeverModeController() = default;
    virtual bool IsInFeverMode() const = 0;
    virtual void CheckFeverModeCondition(int perfectStreak) = 0;
};

}  // namespace game
