#pragma once

namespace game {

// What makes room for the banner on a screen.
class IBannerLayout {
public:
    virtual ~IBannerLayout() = default;
    virtual void ResetLayout() = 0;  // gives the room back
};

}  // namespace game
