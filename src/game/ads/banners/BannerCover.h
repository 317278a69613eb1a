#pragma once
#include "engine/scene/Component.h"

namespace game {

// Keeps the banner away while its object, a celebration that fills the screen, is up.
class BannerCover : public engine::Component {
public:
    static bool IsUp();
    DESCRIBED(BannerCover)

private:
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace game
