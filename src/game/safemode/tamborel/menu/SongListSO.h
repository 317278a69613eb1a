#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/scene/Asset.h"

namespace engine {
class Clip;
class Sprite;
}  // namespace engine

namespace game::tamborel {

struct SongDataConfig {
    int ID = 0;
    std::string Name, ArtistName;
    engine::Ref<engine::Sprite> Cover;
    engine::Ref<engine::Clip> Audio;
    std::string Midi;  // path of its chart in the resources

    std::vector<std::uint8_t> MidiBytes() const;
    DESCRIBED(SongDataConfig, ID, Name, ArtistName, Cover, Audio, Midi)
};

// The songs of the fruit game, in the order of the menu.
class SongListSO final : public engine::Asset {
public:
    engine::OrderedMap<std::string, SongDataConfig> SongData;
    DESCRIBED(SongListSO, SongData)
};

}  // namespace game::tamborel
