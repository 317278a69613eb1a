#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
}  // namespace engine

namespace game {

// Covers its box with the splash background of this build.
class LoadingBackground : public engine::Component {
public:
    engine::Ref<engine::Image> _backgroundImage;  // none: its own
    DESCRIBED(LoadingBackground, _backgroundImage)

private:
    void OnCreated() override;
};

}  // namespace game
