/*
 * Dresses a tile as a fever note and takes that dress off again. SetUp makes the tile count as
 * Fever, picks a picture and stretches it over the tile. A finger lifting and the tile completing
 * both lead to TryEndOverlay, which may play a sound before letting the tile go.
 */
#include "game/tiles/overlays/TileFeverOverlay.h"

#include "engine/base/math/Random.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/TileFeatures.h"
#include "game/gameplay/judging/SongMoods.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/kit/Singleton.h"
#include "game/kit/media/DSPHelper.h"
#include "game/themes/core/ThemeSkin.h"
#include "game/themes/shop/ThemeShop.h"

namespace game {

// The pictures of the current theme's tiles.
void TileFeverOverlay::Dress(const TileBase& tile) const {
    // A tile counts as long once its content is over 1.2 times its head: with a head of 2, from
    // just above 2.4.
    const bool isLong = tile.ContentSize().y > 1.2f * tile.tileSizeY;
    const ThemeSkin* skin = ThemeSkin::Worn();
    engine::Sprite* const own = skin ? skin->Picture(isLong ? "tiles/long-chorus" : "tiles/short-chorus") : nullptr;
    _sprite->sprite = own ? own : isLong ? _long : _short;
}

void TileFeverOverlay::SetUp(TileBase& tile) {
    NoteTypeOverlay::SetUp(tile);
    tile.OnTileHit_Completed += {this, &TileFeverOverlay::OnTileHitCompleted};
    tile.OnTileHit_PointerUp += {this, &TileFeverOverlay::OnPointerUp};
    Dress(tile);
    Cover(tile);
    const auto& ticks = Singleton::FeatureConfig().LongNoteHoldTick;
    const bool hasHoldLight = ticks.IsEnabled() && ticks.Config().HoldParticleEnabled;
    // With hold particles enabled, the picture is drawn only outside masks; Undo sets this back,
    // so the next tile starts unmasked.
    _sprite->maskUse = hasHoldLight ? engine::MaskUse::Outside : engine::MaskUse::None;
}

void TileFeverOverlay::Undo(TileBase& tile) {
    NoteTypeOverlay::Undo(tile);
    tile.OnTileHit_PointerUp -= {this, &TileFeverOverlay::OnPointerUp};
    _sprite->maskUse = engine::MaskUse::None;
}

void TileFeverOverlay::TryEndOverlay() {
    // Both endings come here, so without a tile there is neither sound nor release.
    if (!_cacheTileBase) return;
    const FeverModeConfig& fever = Singleton::FeatureConfig().FeverMode.Config();
    if (fever.IsEnableSFX && !fever.IsThemeExcluded(ThemeShop::themeSelected())) PlaySoundEffect();
    LetGo();
}

void TileFeverOverlay::PlaySoundEffect() const {
    if (_tapSfx.empty()) return;
    const auto index = engine::TheRandom().Int(0, static_cast<int>(_tapSfx.size()));
    const MoodChangeTapAudioData& sound = _tapSfx[static_cast<std::size_t>(index)];
    // The loudness aimed at follows the song: an average of -14 dB with the default offset of -6
    // gives -20 dB.
    const float wanted = SongMoods::Instance().CurrengSongAVGdB() + _finalTapAudioDbsOffset;
    const float volume = DSPHelper::CalculateVolumeAdjustment(sound.Decibels(), wanted) * 0.1f;
    AudioEffectManager::Instance().PlaySoundOneShot(sound.Clip, volume, 1, FadeAudioData{0.5f, 0.2f});
}

}  // namespace game
