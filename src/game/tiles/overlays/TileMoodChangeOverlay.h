#pragma once
#include "engine/time/Routine.h"
#include "game/themes/MoodChangeTapAudioData.h"
#include "game/tiles/overlays/TileMarkOverlay.h"

namespace engine {
class Particles;
}

namespace game {

struct Message;

// Marks the tile that brings the song's next mood, and brings it when that is tapped.
class TileMoodChangeOverlay : public TileMarkOverlay {
public:
    engine::Ref<engine::Entity> _visual;                   // all that is seen of it: some kinds of tiles go without
    engine::Ref<engine::SpriteRenderer> _spriteLine;       // drawn in place of a long tile's stem
    engine::Ref<engine::Particles> _appearParticleEffect;  // shortly after it has come
    std::vector<engine::Ref<engine::Sprite>> _signs;       // by mood
    MoodSounds _tapSFXDictOld;                             // when neither the theme nor the song has any

    void SetUp(TileBase& tile) override;
    DESCRIBED(TileMoodChangeOverlay, _visual, _spriteLine, _appearParticleEffect, _signs, _tapSFXDictOld)

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnTap(TileBase& tile, engine::Vec3 position) override;
    void Dress(const TileBase& tile) override;

private:
    void CopyLine(const engine::SpriteRenderer* line) const;
    void OnMooChange(const Message&) { Start(OnMoodChangeDelay(2)); }
    engine::Routine OnMoodChangeDelay(int frameDelay);
    engine::Routine PlayEffect();
    const MoodSounds& GetMoodChangeSFXDict() const;
    void PlaySFX(int mood) const;
};

}  // namespace game
