#pragma once
#include "game/gameplay/tiles/TileBase.h"
#include "game/themes/MoodChangeTapAudioData.h"

namespace engine {
class Particles;
class Sprite;
}  // namespace engine

namespace game {

// A tile whose tap brings the song's next mood.
class TileMoodChange : public TileBase {
public:
    engine::Ref<engine::SpriteRenderer> _frame, _centerSprite;
    engine::Ref<engine::Particles> _appearParticleEffect;  // while it is in play
    MoodSounds _tapSFXDict;                                // by mood; the first stands in for those that are missing
    std::vector<engine::Ref<engine::Sprite>> _looks;       // its glass, by mood

    void Setup(const NotePtr& note, const Place& place) override;
    void SetSize(float sizeX, float sizeY) override;
    void Hit(Vec3 worldPosition) override;

    DESCRIBED(TileMoodChange, _frame, _centerSprite, _appearParticleEffect, _tapSFXDict, _looks)

protected:
    void OnCreated() override;

private:
    void SetVisible(bool visible) const;
    void OnTap();
    int Mood() const;
};

}  // namespace game
