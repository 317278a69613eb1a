#pragma once
#include "engine/scene/Asset.h"

namespace engine {
class Clip;
class Sprite;
}  // namespace engine

namespace game::safemode {

// The songs of the kit's games. A value's name is the address of the song's SafeModeSongData.
enum class SafeModeSongName : int {
    CsikosPost = 0,
    DanceOfTheSugarPlumFairy = 1,
    HungarianDance = 2,
    Katyusha = 3,
    Barcarolle = 4,
};
DESCRIBED_ENUM(SafeModeSongName, CsikosPost, DanceOfTheSugarPlumFairy, HungarianDance, Katyusha, Barcarolle)

class SafeModeSongData final : public engine::Asset {
public:
    std::string songName, artistName;
    engine::Ref<engine::Clip> audioClip;
    std::string midiFile;  // path of its chart in the resources
    engine::Ref<engine::Sprite> cover;

    std::vector<std::uint8_t> MidiBytes() const;  // none when there is no such file
    DESCRIBED(SafeModeSongData, songName, artistName, audioClip, midiFile, cover)
};

}  // namespace game::safemode
