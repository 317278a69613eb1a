#pragma once
#include "game/app/stack/SSController.h"
#include "game/kit/container/Injected.h"

namespace engine {
class Label;
}

namespace game {

class SignalBus;
class StarGroupUI;

// Shows how a song was played, and leads to the next one.
class ResultSceneController : public SSController, public Injected<ResultSceneController> {
public:
    engine::Ref<engine::Label> songName, artistName, score, perfect, great, good, bad;
    engine::Ref<engine::Entity> best;  // seen when the score is a new one
    engine::Ref<StarGroupUI> stars;

    void Construct(Container& resolver, SignalBus* signalBus) {
        resolver_ = &resolver;
        signalBus_ = signalBus;
    }
    void OnReplayClick();
    void OnHomeClick();
    void OnKeyBack() override { OnHomeClick(); }

    DESCRIBED(ResultSceneController, songName, artistName, score, best, perfect, great, good, bad, stars, OnReplayClick,
              OnHomeClick)

private:
    void OnFirstFrame() override;
    void ProcessSongResult();

    Container* resolver_ = nullptr;
    SignalBus* signalBus_ = nullptr;
};

}  // namespace game
