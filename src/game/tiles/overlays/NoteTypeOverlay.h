#pragma once
#include "game/charts/NoteData.h"
#include "game/themes/MoodChangeTapAudioData.h"
#include "game/tiles/TileOverlay.h"

namespace engine {
class SpriteRenderer;
}  // namespace engine

namespace game {

// Covers a tile and gives it the tap effects of another kind of note, for as long as it lies there.
class NoteTypeOverlay : public TileOverlay {
public:
    engine::Ref<engine::SpriteRenderer> _sprite;
    std::vector<MoodChangeTapAudioData> _tapSfx;
    float _finalTapAudioDbsOffset = -6;

    void SetUp(TileBase& tile) override;

    DESCRIBED(NoteTypeOverlay, _sprite, _tapSfx, _finalTapAudioDbsOffset)

protected:
    void Undo(TileBase& tile) override;
    virtual NoteDataType CountsAs() const = 0;
    void Cover(const TileBase& tile);
};

}  // namespace game
