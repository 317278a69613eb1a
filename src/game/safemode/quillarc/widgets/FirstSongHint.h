#pragma once
#include "engine/scene/Component.h"

namespace game::quillarc {

// Says what to do, until a song has been played to its end.
class FirstSongHint final : public engine::Component {
    DESCRIBED(FirstSongHint)

private:
    void OnCreated() override;
};

}  // namespace game::quillarc
