#pragma once

namespace game {

// Tells analytics who is offered to begin a lost song anew, and who does.
class InGameReplayAnalytic {
public:
    InGameReplayAnalytic();
    void LogEventSegmentConditionMet(const char* segment) const;
    void LogEventReplayButtonImpression() const;
    void LogEventReplayButtonClicked() const;
};

}  // namespace game
