#include "game/gameplay/tiles/TileKinds.h"

#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"

namespace game {
namespace {

template <auto feature>
bool IsEnabled() {
    return (Singleton::FeatureConfig().*feature).IsEnabled();
}
using F = FeatureConfig;

// In the order of NoteDataType.
constexpr TileKind kKinds[] = {
    {"TileShort"},
    {"TileLong"},
    {"TileShort"},
    {"TileLong"},
    {"TileLong"},
    {"SlideTile", 6, &IsEnabled<&F::SlideTile>},
    {"SlideTile", 6, &IsEnabled<&F::SlideTile>},
    {"TileLong", 5},
    {"TileLong", 5},
    {"TileLong"},
    {"BigTile"},
    {"TileMoodChange"},
    {"TileFlick", 8, &IsEnabled<&F::WavyAndFlickNote>},
    {"TileFlick", 8, &IsEnabled<&F::WavyAndFlickNote>},
    {"TileWavy", 6, &IsEnabled<&F::WavyAndFlickNote>},
    {"TileTrace", 6, &IsEnabled<&F::TraceNote>},
    {nullptr, 5},  // Strong and Fever are laid over other tiles
    {nullptr, 5},
    {"TileAllLaneStrong", 5, &IsEnabled<&F::AllLaneStrongConfig>},
    {"TileSpam", 3, &IsEnabled<&F::SpamNote>},
    {"TileAllLaneFlick", 4, &IsEnabled<&F::AllLaneFlickNote>},
    {"TileShortRed"},
    {"TileLongRed"},
    {"TileShortRed"},
    {"TileLongRed"},
};
constexpr TileKind kNone{nullptr, 0};

}  // namespace

const TileKind& TileKind::Of(NoteDataType type) {
    const auto index = static_cast<std::size_t>(type);
    return index < std::size(kKinds) ? kKinds[index] : kNone;
}

const engine::Type* TileKind::Class() const { return tileClass ? engine::FindType(tileClass) : nullptr; }

}  // namespace game
