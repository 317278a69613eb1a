#pragma once
#include "game/tiles/start/TileStart.h"

namespace engine {
class Button;
}

namespace game {

class NewVideoTutorial;

// A start tile behind a short film. Its buttons do what a tap on it does.
class TileStartVideo : public TileStart {
public:
    std::vector<engine::Ref<engine::Button>> startBtns;
    engine::Ref<engine::Label> songName, authorName;
    engine::Ref<NewVideoTutorial> video;

    void PlaySoon(int videoType) const;  // when the loading screen has faded

    DESCRIBED(TileStartVideo, startBtns, songName, authorName, video)

private:
    void OnCreated() override;
    void OnFirstFrame() override;
};

}  // namespace game
