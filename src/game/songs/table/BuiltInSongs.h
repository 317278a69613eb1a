#pragma once
#include "engine/base/Prelude.h"

namespace game {

class ConfigSongData;
struct ConfigSongDataItem;

// The songs the game is delivered with. They become the main table if there is none yet.
ConfigSongData& BuiltInSongs();
// One of them by the name of its files, "ode-to-joy"; null when there is none.
std::shared_ptr<ConfigSongDataItem> FindBuiltInSong(std::string_view name);

}  // namespace game
