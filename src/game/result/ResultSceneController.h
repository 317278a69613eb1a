#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace game {

class StarGroupUI;

// Shows how a song was played, and leads to the next one.
class ResultSceneController : public engine::Component {
public:
    engine::Ref<engine::Label> songName, score, best, perfect, great, good, bad;
    engine::Ref<StarGroupUI> stars;

    void OnReplayClick();
    void OnHomeClick();

    DESCRIBED(ResultSceneController, songName, score, best, perfect, great, good, bad, stars, OnReplayClick,
              OnHomeClick)

private:
    void OnFirstFrame() override;
    void ProcessSongResult();
};

}  // namespace game
