#pragma once
#include "engine/scene/Component.h"

namespace game::quillarc {

// Lets the button beside it lead back to the songs.
class BtnOutGame final : public engine::Component {
public:
    DESCRIBED(BtnOutGame)

private:
    void OnCreated() override;
    void OutGame();
};

}  // namespace game::quillarc
