#pragma once
#include "engine/scene/Component.h"

namespace game::quillarc {

// A card of the selector that leads to this game. The selector goes with its scene, once the game's is there.
class ModeGameCard final : public engine::Component {
public:
    void LoadScene() const;
    DESCRIBED(ModeGameCard, LoadScene)

private:
    void OnCreated() override;
};

}  // namespace game::quillarc
