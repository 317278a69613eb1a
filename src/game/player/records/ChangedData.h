#pragma once

namespace game {

// Comes with the messages that a balance has changed.
struct ChangedData {
    int OldData = 0;
    int NewData = 0;
    int AddedData() const { return NewData - OldData; }
};

}  // namespace game
