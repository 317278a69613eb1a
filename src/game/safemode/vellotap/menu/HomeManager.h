#pragma once
#include "engine/scene/Component.h"

namespace game::vellotap {

// The start of the screen with the song list, and the way out of the game.
class HomeManager final : public engine::Component {
public:
    void Leave();  // back to the selector
    DESCRIBED(HomeManager, Leave)

private:
    void OnCreated() override;
    void OnFirstFrame() override;
};

}  // namespace game::vellotap
