#include "game/effects/camera/PerfectArea.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/animators/Animator.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiTweens.h"
#include "game/config/features/FeatureConfig.h"
#include "game/effects/Showing.h"
#include "game/effects/camera/DeviceIdentifier.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/media/Texture2DExtensions.h"
#include "game/themes/core/ThemeController.h"

namespace game {
namespace {

using engine::Color;
using Backgrounds = std::vector<engine::Ref<engine::Sprite>>;

constexpr int SAMPLE_TEXTURE_SIZE = 4;

// The hue and saturation of each background's average, at another value and blended towards white.
std::vector<Color> MoodColors(const Backgrounds& backgrounds, float value, float whiteness) {
    std::vector<Color> colors;
    for (const auto& background : backgrounds) {
        Color& color = colors.emplace_back();
        if (!background || !background->GetTexture()) continue;
        const Color average = Texture2DExtensions::SampleColor(
            *background->GetTexture(), glm::ivec2(SAMPLE_TEXTURE_SIZE), ColorSampleType::Average);
        color = engine::Mix(WithValue(average, value), Color{}, whiteness);
    }
    return colors;
}

engine::Vec2 ZoneSize(const GamePlayCore& core) {
    const FeatureConfig& flags = Singleton::FeatureConfig();
    if (flags.PerfectLineGuideline.IsEnabled()) return {GamePlayCore::MAX_LANE * core.tileSizeX, core.tileSizeY};
    return flags.SnapPerfectZone.IsEnabled() ? engine::Vec2(0.45f, 2.2f) : engine::Vec2(0.5f, core.tileSizeY / 2);
}

}  // namespace

// --- the line

void PerfectLine::Setup(engine::Entity& lineTransform, ThemeController& theme) {
    if (_animation) _animation->SetEnabled(true);
    _moodChangeColors = MoodColors(theme.moodChangeBgs, 0.7f, 0.3f);
    Tint(0);
    for (engine::Entity* child : lineTransform.Children()) child->SetParent(&Owner());
}

void PerfectLine::OnEnabled() {
    Listen(MessageBusType::ChangeSprite, {this, &PerfectLine::OnChangeSprite});
    Listen<VfxToggleSignal>(_signalBus, {this, &PerfectLine::OnVfxToggle});
    if (const GamePlayCore* core = GamePlayCore::GetInstance(false))
        Show(_perfectGlow, core->GetVFXState(VfxId::GlowPerfectLine));
}

void PerfectLine::OnVfxToggle(const VfxToggleSignal& signal) {
    if (signal.VfxId == VfxId::GlowPerfectLine) Show(_perfectGlow, signal.IsActive);
}

void PerfectLine::Tint(int background) const {
    if (!IsIndexOf(background, _moodChangeColors)) return;
    const Color color = _moodChangeColors[static_cast<std::size_t>(background)];
    for (const auto& part : _visualRenderers) {
        if (part) part->color = _preserveAlphaOnMoodChange ? color.WithAlpha(part->color.a) : color;
    }
}

void PerfectLineHalloween::OnCreated() {
    if (DeviceIdentifier::IsTablet()) Owner().SetLocalScale({0.028f, 0.45f, 1});
}

// --- the zone

void PerfectZone::Setup(const Backgrounds& moodChangeBackgrounds) {
    if (_mainCanvas) _mainCanvas->camera = engine::Camera::Main();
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
    if (!_canvasGroup || flash == _precisionBasedAlpha.end()) return;
    _fadeTween.Kill();
    _canvasGroup->alpha = flash->second;
    if (hit.Tile->noteData->type == NoteDataType::Single) FadeToRest();
}

void PerfectZone::OnCompleted(TileBase& tile) {
    if (_canvasGroup && tile.noteData->type != NoteDataType::Single) FadeToRest();
}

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
    for (const auto& image : _moodChangeVisuals) {
        image->color = _moodChangeColors[static_cast<std::size_t>(background)].WithAlpha(image->color.a);
    }
}

// --- the area

void PerfectArea::Setup(engine::Entity& lineTransform, ThemeController& themeController) {
    Show(_perfectZone, false);
    Show(_perfectLineHalloween, false);
    Show(_perfectLine, true);
    if (_perfectLine) _perfectLine->Setup(lineTransform, themeController);
}

void PerfectArea::SetupPerfectZone(const Backgrounds& moodChangeBackgrounds) const {
    Show(_perfectLine, false);
    if (_perfectZone) _perfectZone->Setup(moodChangeBackgrounds);
}

void PerfectArea::OnEnabled() {
    Listen(MessageBusType::PerfectLineEnableStateChange, {this, &PerfectArea::OnPerfectLineEnableStateChange});
}

void PerfectArea::OnPerfectLineEnableStateChange(const Message& message) {
    if (!message.data || !_perfectLine) return;
    if (const bool* isShown = message.data.Find<bool>()) return Show(_perfectLine, *isShown);
    LogV2::LogError("[PerfectArea] Error processing OnPerfectLineEnableStateChaneg message: its data is no bool");
}

}  // namespace game
