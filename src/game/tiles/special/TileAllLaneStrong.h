#pragma once
#include "game/themes/MoodChangeTapAudioData.h"
#include "game/tiles/short/TileShort.h"

namespace game {

// One accent over all lanes: a tap anywhere on it makes it vanish with a sound. It may bring the song's next mood.
class TileAllLaneStrong : public TileShort {
public:
    MoodChangeTapAudioData _moodChangeSfx, _allLaneStrongSfx;
    engine::Ref<engine::SpriteRenderer> _spriteOverlay;  // decoration
    engine::Ref<engine::SpriteRenderer> _musicNote;      // says that it brings a mood
    float _scaleX = 4, _scaleY = 0.6f;                   // where it can be touched, in short tiles
    float _offSetY = 0;
    float _ratioScaleMoblie = 0.6f, _ratioScaleTablet = 0.8f;  // its height, in short tiles

    void Setup(const NotePtr& note, const Place& place) override;
    void SetMoodChange() override;
    void SetBoxSize(float sizeX, float sizeY, float offsetY) override;
    void DoHitEffect(Vec3 worldPosition) override;
    void SetTileVisible(bool visible) const;

    DESCRIBED(TileAllLaneStrong, _moodChangeSfx, _allLaneStrongSfx, _spriteOverlay, _musicNote, _scaleX, _scaleY,
              _offSetY, _ratioScaleMoblie, _ratioScaleTablet)

protected:
    Vec2 HeadSize(float sizeX, float height) const override;
    void OnCreativeThemeChange(const Message&) override {}

private:
    void PlaySoundEffect() const;
    bool _isMoodChange = false;
};

}  // namespace game
