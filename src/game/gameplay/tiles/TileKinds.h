#pragma once
#include "game/charts/NoteData.h"

namespace game {

// Which tile plays a kind of note. It is known by name, so that kinds can be added or left out.
struct TileKind {
    const char* tileClass = nullptr;  // none: such a note has no tile of its own
    int poolSize = 10;                // tiles made before a song starts
    bool (*isOn)() = nullptr;         // its feature; null: always

    static const TileKind& Of(NoteDataType type);
    const engine::Type* Class() const;  // null when nobody has built it
    bool IsOn() const { return !isOn || isOn(); }
};

}  // namespace game
