#pragma once
#include <string_view>

namespace game {

struct AdsHelperV2 {
    // Whether the setting `ads.banner` names this place.
    static bool CheckShowBanner(std::string_view placement);
};

// What makes room for the banner, or holds it.
class IBannerLayout {
public:
    virtual ~IBannerLayout() = default;
    virtual void ResetLayout() = 0;
};

}  // namespace game
