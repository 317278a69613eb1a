#pragma once

namespace game {

// The counter that the events of the rating popup and of the feedback popup share.
struct RatingCount {
    static int Next();
};

}  // namespace game
