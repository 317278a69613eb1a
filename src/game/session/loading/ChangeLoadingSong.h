#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
}

namespace game {

// The loading screen's background. Players of a test see another look from some load on.
class ChangeLoadingSong : public engine::Component {
public:
    engine::Ref<engine::Image> backgroundImage;
    std::vector<engine::Ref<engine::Entity>> stateHint;  // the usual look, and the other one

    // Counted when a song is loaded.
    static void SetCountLoadingChangeSong();
    static void SetCountIndexLoadingNormal();
    static int GetCountLoadingChangeSong();
    static bool DefaultChangeLoadingSong();  // the usual look is due

    DESCRIBED(ChangeLoadingSong, backgroundImage, stateHint)

private:
    void OnCreated() override;
    void OnEnabled() override;
};

}  // namespace game
