/*
 * Marks a tile that carries a mood change, and announces the mood when it is tapped. SetUp picks
 * the sign and starts the appearing effect, while Dress copies the tile's glass and stem. Enabling
 * the overlay and each MoodChange message start a delayed second Dress, so that the copies follow
 * the tile's new looks. A tap announces the mood, plays its sound and lets the tile go.
 */
#include "game/tiles/overlays/TileMoodChangeOverlay.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/particles/Particles.h"
#include "engine/scene/World.h"
#include "game/assets/moodchange/DynamicMoodchangeDataManager.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/gameplay/judging/SongMoods.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/themes/core/CosmeticController.h"
#include "game/themes/core/ThemeController.h"
#include "game/themes/core/ThemeServices.h"
#include "game/tiles/long/TileLongDefault.h"
#include "game/tiles/short/TileShort.h"
#include "game/tiles/themed/TileLongCustom.h"
#include "game/ui/TovHelpers.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {
namespace {

// For these kinds SetUp hides _visual, but the tap is still hooked and still brings the mood.
bool HasLooksOfItsOwn(NoteDataType type) {
    switch (type) {
        case NoteDataType::Single_Flick:
        case NoteDataType::Dual_Single_Flick:
        case NoteDataType::Wavy:
        case NoteDataType::Trace_Tile:
        case NoteDataType::Spam:
        case NoteDataType::All_Lane_Flick: return true;
        default: return false;
    }
}

// The glass of a short or a long tile, and the stem of a long one.
std::pair<const engine::SpriteRenderer*, const engine::SpriteRenderer*> PicturesOf(const TileBase& tile) {
    if (const auto* one = dynamic_cast<const TileLongDefault*>(&tile))
        return {one->spriteLong.Get(), one->spriteLine.Get()};
    if (const auto* one = dynamic_cast<const TileLongCustom*>(&tile))
        return {one->spriteLong.Get(), one->spriteLine.Get()};
    // With no glass, Cover falls back to the template's picture; with no stem, CopyLine switches
    // the line off.
    return {dynamic_cast<const TileShort*>(&tile) ? tile.sprite.Get() : nullptr, nullptr};
}

}  // namespace

void TileMoodChangeOverlay::OnCreated() {
    TileMarkOverlay::OnCreated();
    Singleton::FeatureConfig().MoodChangeVFX.PrewarmConfigs();
    Singleton::FeatureConfig().DynamicMoodchangeSound.PrewarmConfigs();
}

void TileMoodChangeOverlay::OnEnabled() {
    TileMarkOverlay::OnEnabled();
    Listen(MessageBusType::MoodChange, {this, &TileMoodChangeOverlay::OnMooChange});
    Start(OnMoodChangeDelay(0));
}

// --- looks

void TileMoodChangeOverlay::SetUp(TileBase& tile) {
    TileMarkOverlay::SetUp(tile);
    _visual->SetActive(!HasLooksOfItsOwn(tile.noteData->type));
    // A note without a mood code takes the first sign; a code beyond the list leaves the sign as
    // it was.
    const auto mood = static_cast<std::size_t>(MoodCodeOf(*tile.noteData).value_or(0));
    if (mood < _signs.size()) _centerSprite->sprite = _signs[mood];
    if (_appearParticleEffect) Start(PlayEffect());
}

void TileMoodChangeOverlay::Dress(const TileBase& tile) {
    const auto [glass, line] = PicturesOf(tile);
    // Cover must come first: CopyLine reads the sprite's order and the sign's position, both set
    // there.
    Cover(tile, glass);
    if (_spriteLine) CopyLine(line);
}

// It begins at the sign, and ends where the tile's does.
void TileMoodChangeOverlay::CopyLine(const engine::SpriteRenderer* line) const {
    _spriteLine->SetEnabled(line && line->Enabled());
    if (!line) return;
    CopyProperties(*_spriteLine, *line, false);
    // Fits between the picture and the sign, which Cover keeps at least two above the picture.
    _spriteLine->sortingOrder = _sprite->sortingOrder + 1;
    _spriteLine->maskUse = engine::MaskUse::Outside;
    // The upper end stays while the lower one moves to the sign: a stem from 2 with height 6 ends
    // at 8, so from a sign at 3 the copy is 5 high.
    const float top = line->Owner().Position().y + TovHelpers::GetSizeY(*line);
    const float from = _centerSprite->Owner().Position().y;
    TovHelpers::SetY(_spriteLine->Owner(), from);
    TovHelpers::SetSizeY(*_spriteLine, top - from);
}

// The tile takes on its new looks first.
engine::Routine TileMoodChangeOverlay::OnMoodChangeDelay(int frameDelay) {
    // Waits one frame more than asked: 0 gives one frame and 2 gives three.
    for (int i = 0; i <= frameDelay; ++i) co_await engine::NextFrame();
    // The tile may have been let go during the wait.
    if (_cacheTileBase) Dress(*_cacheTileBase);
}

engine::Routine TileMoodChangeOverlay::PlayEffect() {
    _appearParticleEffect->Owner().SetActive(false);
    co_await engine::Seconds(0.1);
    _appearParticleEffect->Owner().SetActive(true);
    _appearParticleEffect->Restart();
}

// --- its tap

void TileMoodChangeOverlay::OnTap(TileBase& tile, engine::Vec3) {
    const std::optional<int> mood = MoodCodeOf(*tile.noteData);
    // Without a mood code the tap does nothing, and the overlay stays on the tile.
    if (!mood) return;
    MessageBus::Announce({MessageBusType::MoodChange, *mood});
    PlaySFX(*mood);
    LetGo();
}

// The old sounds serve when the config asks for them, or when the set for this play is missing or
// empty.
const MoodSounds& TileMoodChangeOverlay::GetMoodChangeSFXDict() const {
    if (Singleton::FeatureConfig().MoodChangeVFX.Config().UseOldSFX) return _tapSFXDictOld;
    const auto* set =
        DynamicMoodchangeDataManager::Instance().GetDataByName(DynamicMoodchangeDataManager::NameForThisPlay());
    return set && !set->SoundStage.empty() ? set->SoundStage : _tapSFXDictOld;
}

void TileMoodChangeOverlay::PlaySFX(int mood) const {
    const auto* cosmetics = engine::TheWorld().FindAny<CosmeticController>();
    const auto* theme = cosmetics ? dynamic_cast<IThemeSFXProvider*>(cosmetics->dataTheme.Get()) : nullptr;
    const MoodChangeTapAudioData* sound = theme ? SoundOfMood(theme->GetMoodChangeSFX(), mood) : nullptr;
    // The theme is asked first, but if it has no sound for this very mood, the general set is
    // tried; if that has none either, the tap is silent.
    if (!sound) sound = SoundOfMood(GetMoodChangeSFXDict(), mood);
    if (sound) sound->PlayAt(SongMoods::Instance().GetBGMCurrentAvgdB() + sound->bsOffset);
}

}  // namespace game
