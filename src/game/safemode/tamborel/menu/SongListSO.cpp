#include "game/safemode/tamborel/menu/SongListSO.h"

#include "engine/files/Resources.h"

namespace game::tamborel {

std::vector<std::uint8_t> SongDataConfig::MidiBytes() const {
    const std::string bytes = engine::TheResources().Read(Midi, ".mid").value_or("");
    return {bytes.begin(), bytes.end()};
}

}  // namespace game::tamborel
