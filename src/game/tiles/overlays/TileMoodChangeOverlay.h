#pragma once
#include "game/charts/NoteData.h"
#include "game/tiles/MoodChangeTapAudioData.h"
#include "game/tiles/overlays/TileCollectOverlay.h"

namespace engine {
class Sprite;
}

namespace game {

// Marks the tile that brings the song's next mood, and brings it when that is tapped.
class TileMoodChangeOverlay : public TileCollectOverlay {
public:
    engine::Ref<engine::Entity> _visual;                   // all that is seen of it: some kinds of tiles go without
    engine::Ref<engine::Entity> _appearEffect;             // shortly after it has come
    std::vector<engine::Ref<engine::Sprite>> _signs;       // by mood
    std::map<int, MoodChangeTapAudioData> _tapSFXDictOld;  // likewise; the first stands in for those that are missing

    void SetUp(TileBase& tile) override;
    DESCRIBED(TileMoodChangeOverlay, _visual, _appearEffect, _signs, _tapSFXDictOld)

protected:
    void OnCreated() override;
    void OnTap(TileBase& tile, engine::Vec3 position) override;

private:
    engine::Routine PlayEffect();
    const std::map<int, MoodChangeTapAudioData>& GetMoodChangeSFXDict() const;  // the song's own, if it has some
    void PlaySFX(int mood) const;
};

}  // namespace game
