#pragma once
// The small text formats in which an analysis tells of drums, genres and moods.
#include "game/charts/generated/ChartwrightNotes.h"

namespace game::chartwright {

// "BD0.8|SD0.5"; throws when an item is too short to name a drum.
std::vector<std::pair<DrumType, float>> ReadDrums(std::string_view text);

// "Pop=0.9,Rock=0.1"; nothing for a text without both signs, throws for an item without a value.
std::optional<std::vector<SongGenre>> ReadGenres(std::string_view text);

// "arousal=0.5,valence=0.2,type=energetic,type=happy"; only the order counts. Throws for an item without a value.
SongMood ReadMood(std::string_view text);

std::optional<float> ReadFloat(std::string_view text);

}  // namespace game::chartwright
