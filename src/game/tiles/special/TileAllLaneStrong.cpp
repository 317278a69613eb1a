#include "game/tiles/special/TileAllLaneStrong.h"

#include "engine/space/BoxCollider.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/TileFeatures.h"
#include "game/gameplay/judging/SongMoods.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {
namespace {

constexpr float kQuieterThanSong = -6;  // decibels

}  // namespace

void TileAllLaneStrong::Setup(const NotePtr& note, const Place& place) {
    TileShort::Setup(note, place);
    const Vec3 local = Owner().LocalPosition();
    Owner().SetLocalPosition({0, local.y, local.z});
    SetEnabledIfNotNull(_spriteOverlay, true);
    SetEnabledIfNotNull(_musicNote, false);
    _isMoodChange = false;
}

void TileAllLaneStrong::SetMoodChange() {
    SetEnabledIfNotNull(_musicNote, true);
    _isMoodChange = true;
}

void TileAllLaneStrong::SetBoxSize(float sizeX, float sizeY, float) {
    const float scale = hit_box ? hit_box->Owner().WorldScale().y : 1;
    TileShort::SetBoxSize(_scaleX * sizeX, scale == 0 ? 0 : _scaleY * sizeY / scale, _offSetY);
}

TileBase::Vec2 TileAllLaneStrong::HeadSize(float sizeX, float height) const {
    return {_scaleX * sizeX, (GlobalService::IsLargeScreenDevice() ? _ratioScaleTablet : _ratioScaleMoblie) * height};
}

// It is gone at once.
void TileAllLaneStrong::DoHitEffect(Vec3 worldPosition) {
    TileShort::DoHitEffect(worldPosition);
    SetTileVisible(false);
    PlaySoundEffect();
    MessageBus::Announce({MessageBusType::AllLaneStrongHit, 1});
}

void TileAllLaneStrong::SetTileVisible(bool visible) const {
    const float alpha = visible ? 1 : 0;
    sprite->color.a = alpha;
    if (feverSprite) feverSprite->color.a = alpha;
    SetEnabledIfNotNull(_spriteOverlay, visible);
    if (_isMoodChange) SetEnabledIfNotNull(_musicNote, visible);
}

void TileAllLaneStrong::PlaySoundEffect() const {
    const auto& feature = Singleton::FeatureConfig().AllLaneStrongConfig;
    if (!_isMoodChange && !(feature.IsEnabled() && feature.Config().SfxEnabled)) return;
    const MoodChangeTapAudioData& sound = _isMoodChange ? _moodChangeSfx : _allLaneStrongSfx;
    sound.PlayAt(SongMoods::Instance().CurrengSongAVGdB() + kQuieterThanSong);
}

}  // namespace game
