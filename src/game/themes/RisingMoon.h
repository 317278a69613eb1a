#pragma once
#include "engine/scene/Component.h"

namespace game {

// The moon over the field: it rises with the song, and until then does not peek out below the start card.
class RisingMoon : public engine::Component {
public:
    float height = 0.9f;  // from where it rises, below its place
    double seconds = 2;
    DESCRIBED(RisingMoon, height, seconds)

private:
    void OnCreated() override;
    void OnFrame() override;

    engine::Vec3 place_{0};
    bool isUp_ = true;
};

}  // namespace game
