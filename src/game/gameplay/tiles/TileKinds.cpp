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

using enum NoteDataType;
constexpr std::pair<NoteDataType, TileKind> kKinds[] = {
    {Single, {"TileShort"}},
    {Multi, {"TileLong"}},
    {Dual_Single, {"TileShort"}},
    {Dual_Multi, {"TileLong"}},
    {Hold, {"TileLong"}},
    {Slide, {"SlideTile", 6, &IsEnabled<&F::SlideTile>}},
    {Dual_Slide, {"SlideTile", 6, &IsEnabled<&F::SlideTile>}},
    {Multi_Sfx, {"TileLong", 5}},
    {Dual_Multi_Sfx, {"TileLong", 5}},
    {Companion_Tile, {"TileLong"}},
    {Big_Tile, {"BigTile"}},
    {Single_Mood_Change, {"TileMoodChange"}},
    {Single_Flick, {"TileFlick", 8, &IsEnabled<&F::WavyAndFlickNote>}},
    {Dual_Single_Flick, {"TileFlick", 8, &IsEnabled<&F::WavyAndFlickNote>}},
    {Wavy, {"TileWavy", 6, &IsEnabled<&F::WavyAndFlickNote>}},
    {Trace_Tile, {"TileTrace", 6, &IsEnabled<&F::TraceNote>}},
    {Strong, {nullptr, 5}},  // Strong and Fever are laid over other tiles
    {Fever, {nullptr, 5}},
    {All_Lane_Strong, {"TileAllLaneStrong", 5, &IsEnabled<&F::AllLaneStrongConfig>}},
    {Spam, {"TileSpam", 3, &IsEnabled<&F::SpamNote>}},
    {All_Lane_Flick, {"TileAllLaneFlick", 4, &IsEnabled<&F::AllLaneFlickNote>}},
    {Red_Tile_Single, {"TileShortRed"}},
    {Red_Tile_Multi, {"TileLongRed"}},
    {Red_Tile_Dual_Single, {"TileShortRed"}},
    {Red_Tile_Dual_Multi, {"TileLongRed"}},
};
constexpr TileKind kNone{nullptr, 0};

}  // namespace

const TileKind& TileKind::Of(NoteDataType type) {
    const auto* kind = std::ranges::find(kKinds, type, &std::pair<NoteDataType, TileKind>::first);
    return kind == std::end(kKinds) ? kNone : kind->second;
}

const engine::Type* TileKind::Class() const { return tileClass ? engine::FindType(tileClass) : nullptr; }

}  // namespace game
