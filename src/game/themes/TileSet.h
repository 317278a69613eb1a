#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Sprite;
}

namespace game {

class TileBase;
class TileStart;

// How a player comes by a theme that is offered before a play.
enum class TypeSelectionThemeV2Data : int { DEFAULT = 0, REWARDED = 1 };
DESCRIBED_ENUM(TypeSelectionThemeV2Data, DEFAULT, REWARDED)

// The tiles of a theme.
class TileSet : public engine::Component {
public:
    std::vector<engine::Ref<TileBase>> tiles;  // templates, one a kind
    engine::Ref<TileStart> tileStart;          // likewise
    engine::Ref<engine::Sprite> tileLose;      // marks where a play was lost
    engine::Ref<engine::Sprite> icon;          // in lists
    TypeSelectionThemeV2Data selectionThemeV2Type = TypeSelectionThemeV2Data::DEFAULT;
    DESCRIBED(TileSet, tiles, tileStart, tileLose, icon, selectionThemeV2Type)
};

}  // namespace game
