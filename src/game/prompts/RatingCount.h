#pragma once

namespace game {

// Numbers the events of the question for a rating and of the feedback popup together.
struct RatingCount {
    static int Next();
};

}  // namespace game
