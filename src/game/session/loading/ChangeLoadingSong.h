#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
}

namespace game {

class VisualState;

// The older background of the loading screen, with a hint. Players of a test see another hint from some load on.
class ChangeLoadingSong : public engine::Component {
public:
    engine::Ref<engine::Image> backgroundImage;
    engine::Ref<VisualState> stateHint;                                       // the usual look, and the other one
    int indexLoadingSong = 0;                                                 // 1 once the other one was chosen
    std::vector<int> LoadingScreenMainMenuData, LoadingScreenBattleModeData;  // screens that take turns

    // Counted when a song is loaded.
    static void SetCountLoadingChangeSong();
    static void SetCountIndexLoadingNormal();
    static int GetCountLoadingChangeSong();
    static bool DefaultChangeLoadingSong();  // the usual look is due

    DESCRIBED(ChangeLoadingSong, backgroundImage, stateHint)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void ReadVariant();
    bool isInit_ = false;
};

}  // namespace game
