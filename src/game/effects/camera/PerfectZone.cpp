/*
 * Sizes the zone to the playing field, tints it by background and flashes it on judged hits. A hit
 * sets the alpha for its precision; single tiles then fade at once, while other types hold the
 * flash until they are completed. All fades share one tween, which is killed before the alpha is
 * set anew.
 */
#include "game/effects/camera/PerfectZone.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiTweens.h"
#include "game/config/features/FeatureConfig.h"
#include "game/effects/Showing.h"
#include "game/effects/camera/MoodColors.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/kit/Singleton.h"

namespace game {
namespace {

using Backgrounds = std::vector<engine::Ref<engine::Sprite>>;

// In world units. The guideline flag wins over the snap flag when both are on.
engine::Vec2 ZoneSize(const GamePlayCore& core) {
    const FeatureConfig& flags = Singleton::FeatureConfig();
    if (flags.PerfectLineGuideline.IsEnabled()) return {GamePlayCore::MAX_LANE * core.tileSizeX, core.tileSizeY};
    return flags.SnapPerfectZone.IsEnabled() ? engine::Vec2(0.45f, 2.2f) : engine::Vec2(0.5f, core.tileSizeY / 2);
}

}  // namespace

void PerfectZone::Setup(const Backgrounds& moodChangeBackgrounds) {
    if (_mainCanvas) _mainCanvas->camera = engine::Camera::Main();
    // The box is sized in its own units, so the world scale is divided out: a width of 0.5 at
    // scale 0.01 becomes 50.
    _rectTransform->SetSizeDelta(ZoneSize(GamePlayCore::Instance()) /
                                 engine::Vec2(_rectTransform->Owner().WorldScale()));
    _moodChangeColors = MoodColors(moodChangeBackgrounds, 0.9f, 0);
}

void PerfectZone::OnEnabled() {
    GamePlayCore& core = GamePlayCore::Instance();
    Listen(MessageBusType::ChangeSprite, {this, &PerfectZone::OnChangeSprite});
    Listen(NoteHitPrecisionLogic::OnTileHit_PointerDown(), {this, &PerfectZone::OnJudged});
    Listen(core, core.OnTileHit_Completed, {this, &PerfectZone::OnCompleted});
    Listen(core, core.OnGameStart, {this, &PerfectZone::OnGameStart});
}

void PerfectZone::OnFirstFrame() {
    if (_canvasGroup) _canvasGroup->alpha = _restingAlpha;
}

void PerfectZone::OnJudged(const OnTileHit_PointerDownArgs& hit) {
    const auto flash = _precisionBasedAlpha.find(hit.Hit);
    // A precision without an entry causes no flash and leaves a running fade alone.
    if (!_canvasGroup || flash == _precisionBasedAlpha.end()) return;
    // A fade still running would overwrite the new alpha.
    _fadeTween.Kill();
    _canvasGroup->alpha = flash->second;
    if (hit.Tile->noteData->type == NoteDataType::Single) FadeToRest();
}

void PerfectZone::OnCompleted(TileBase& tile) {
    if (_canvasGroup && tile.noteData->type != NoteDataType::Single) FadeToRest();
}

// Starts from whatever alpha is showing. Callers check the canvas group first, as it is
// dereferenced here.
void PerfectZone::FadeToRest() {
    _fadeTween.Kill();
    _fadeTween = engine::FadeTo(*_canvasGroup, _restingAlpha, _fadeDuration).SetEase(engine::Ease::OutSine);
}

void PerfectZone::OnGameStart(int) {
    if (_stillTextImage) _stillTextImage->color.a = _textAlphaOnGameplay;
    Show(_animatedText, false);
}

void PerfectZone::OnChangeSprite(const Message& message) {
    const int background = message.data.Or(-1);
    if (!IsIndexOf(background, _moodChangeColors)) return;
    // Only the colour changes; each visual keeps its alpha.
    for (const auto& image : _moodChangeVisuals) {
        image->color = _moodChangeColors[static_cast<std::size_t>(background)].WithAlpha(image->color.a);
    }
}

}  // namespace game
