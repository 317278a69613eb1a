#pragma once
#include "game/charts/NoteData.h"
#include "game/tiles/TileOverlay.h"

namespace engine {
class Clip;
class SpriteRenderer;
}  // namespace engine

namespace game {

// A sound of a tap, and how loud it is.
struct MoodChangeTapAudioData {
    engine::Ref<engine::Clip> Clip;
    float bsOffset = 0;
    float Average_dBs = 0;  // measured when it is 0
    DESCRIBED(MoodChangeTapAudioData, Clip, bsOffset, Average_dBs)
};

// Covers a tile and makes its note count as one of another kind, for as long as it lies there.
class NoteTypeOverlay : public TileOverlay {
public:
    engine::Ref<engine::SpriteRenderer> _sprite;
    std::vector<MoodChangeTapAudioData> _tapSfx;
    float _finalTapAudioDbsOffset = -6;

    void SetUp(TileBase& tile) override;

    DESCRIBED(NoteTypeOverlay, _sprite, _tapSfx, _finalTapAudioDbsOffset)

protected:
    void OnCreated() override { CacheTapSFXAudioVariables(); }
    void Undo(TileBase& tile) override;
    virtual NoteDataType CountsAs() const = 0;
    void Cover(const TileBase& tile);

private:
    void CacheTapSFXAudioVariables();
    NotePtr note_;
    NoteDataType type_ = NoteDataType::Single;  // of the note, while it counts as another
};

}  // namespace game
