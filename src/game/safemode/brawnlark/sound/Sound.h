#pragma once
#include "engine/scene/Asset.h"

namespace engine {
class Clip;
}

namespace game::brawnlark {

// A sound with its volume; MusicAndSoundsManager plays it by the name of its file.
class Sound final : public engine::Asset {
public:
    engine::Ref<engine::Clip> Clip() const { return clip; }
    float Volume() const { return volume; }
    std::string Name() const { return Path().substr(Path().rfind('/') + 1); }
    DESCRIBED(Sound, clip, volume)

private:
    engine::Ref<engine::Clip> clip;
    float volume = 0.5f;
};

}  // namespace game::brawnlark
