#pragma once
#include "engine/scene/Component.h"

namespace game {

class LoadingIconView;

// Fills the icons of the song loading screen from remote configuration, unless it has been shown already.
class SongLoadingScreenConfig : public engine::Component {
public:
    std::vector<engine::Ref<LoadingIconView>> iconviews;

    void Init();
    static bool IsImagesReady();
    DESCRIBED(SongLoadingScreenConfig, iconviews, Init)

private:
    void OnEnabled() override;
    bool hasInit = false;
};

}  // namespace game
