#pragma once

namespace engine {

// For things that overlap under a finger and have a better order than the one they are drawn in. Of those that lie
// directly above each other the one with the highest rank takes a press, and keeps the finger while it is over it.
struct IPressRank {
    virtual int PressRank() const = 0;
};

}  // namespace engine
