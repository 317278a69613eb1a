#pragma once

namespace game {

// A layout that makes room for the banner.
class IBannerLayout {
public:
    virtual ~IBannerLayout() = default;
    virtual void ResetLayout() = 0;  // gives the room back
};

}  // namespace game
