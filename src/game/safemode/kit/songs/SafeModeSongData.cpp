#include "game/safemode/kit/songs/SafeModeSongData.h"

#include "engine/files/Resources.h"

namespace game::safemode {

std::vector<std::uint8_t> SafeModeSongData::MidiBytes() const {
    const std::string bytes = engine::TheResources().Read(midiFile, ".mid").value_or("");
    return {bytes.begin(), bytes.end()};
}

}  // namespace game::safemode
