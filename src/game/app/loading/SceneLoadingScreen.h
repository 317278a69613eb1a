#pragma once
#include "game/ui/views/SVView.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace game {

// The popup that is shown while a remote scene is fetched.
class SceneLoadingScreen : public SVView {
public:
    engine::Ref<engine::ProgressBar> _slider;
    engine::Ref<engine::Label> _progressText;

    void OnSet(const engine::Any& /*sceneName*/) override { UpdateProgress(0); }
    void UpdateProgress(float fraction) const;
    void OnLoadingComplete() const { UpdateProgress(1); }
    DESCRIBED(SceneLoadingScreen, _slider, _progressText)
};

}  // namespace game
