#include "game/legacy/play/field/SongHeatMap.h"

#include <fmt/format.h>

#include "game/kit/logging/LogV2.h"

namespace game {

void SongHeatMap::SetSongHeatMap(int songId) {
    song_ = std::to_string(songId);
    event_.clear();
    track_ = -1;
}

void SongHeatMap::LogEventHitMap(int track, engine::Vec3 position, float time) {
    if (std::exchange(track_, track) != track) event_ = fmt::format("{}_HIT_SCREEN_TRACK_{}", song_, track);
    LogV2::Log(fmt::format("{}: {:.0f}, {:.0f} after {:.2f} s", event_, position.x, position.y, time));
}

}  // namespace game
