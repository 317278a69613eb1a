#pragma once
#include "game/kit/singletons/SceneSingleton.h"

namespace engine {
class Image;
}

namespace game {

// The night that screens draw over themselves when they go, and take away when they come.
class SmoothSwichScene : public SingletonMonoDontDestroy<SmoothSwichScene> {
public:
    void Show(bool show, float fadeOut);  // from the next frame on; it always comes in 0.2 s

    DESCRIBED(SmoothSwichScene)

private:
    void OnCreated() override;
    engine::Routine Fade(bool show, float fadeOut) const;
    engine::Ref<engine::Image> cover_;
};

}  // namespace game
