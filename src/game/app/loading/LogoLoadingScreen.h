#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
}  // namespace engine

namespace game {

// Shows the splash logo of this build.
class LogoLoadingScreen : public engine::Component {
public:
    engine::Ref<engine::Image> _backgroundImage;  // none: its own
    DESCRIBED(LogoLoadingScreen, _backgroundImage)

private:
    void OnCreated() override;
};

}  // namespace game
