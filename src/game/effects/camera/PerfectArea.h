#pragma once
#include "engine/base/math/Math.h"
#include "engine/motion/Tween.h"
#include "game/effects/camera/JudgementLine.h"
#include "game/gameplay/judging/HitPrecision.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Animator;
class Canvas;
class CanvasGroup;
class Graphic;
class RectBox;
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

struct VfxToggleSignal;

// The usual perfect line. Some of its parts take the colour of the mood's background.
class PerfectLine : public JudgementLine, public Injected<PerfectLine> {
public:
    std::vector<engine::Ref<engine::SpriteRenderer>> _visualRenderers;
    engine::Ref<engine::Animator> _animation;  // idle
    engine::Ref<engine::Entity> _perfectGlow;
    bool _preserveAlphaOnMoodChange = false;

    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }
    void Setup(engine::Entity& lineTransform, ThemeController& themeController) override;
    DESCRIBED(PerfectLine, _visualRenderers, _animation, _perfectGlow, _preserveAlphaOnMoodChange)

private:
    void OnEnabled() override;
    void OnChangeSprite(const Message& message) { Tint(message.data.Or(-1)); }
    void OnVfxToggle(const VfxToggleSignal& signal);
    void Tint(int background) const;

    SignalBus* _signalBus = nullptr;
    std::vector<engine::Color> _moodChangeColors;
};

// A band around the perfect line that flashes with each judged tap and fades back.
class PerfectZone : public Listener {
public:
    engine::Ref<engine::RectBox> _rectTransform;
    engine::Ref<engine::Canvas> _mainCanvas;
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    std::vector<engine::Ref<engine::Graphic>> _moodChangeVisuals;
    engine::Ref<engine::Graphic> _stillTextImage;
    engine::Ref<engine::Entity> _animatedText;
    float _textAlphaOnGameplay = 1;
    std::map<HitPrecision, float> _precisionBasedAlpha;
    float _restingAlpha = 1, _fadeDuration = 0.3f;

    void Setup(const std::vector<engine::Ref<engine::Sprite>>& moodChangeBackgrounds);
    DESCRIBED(PerfectZone, _rectTransform, _mainCanvas, _canvasGroup, _moodChangeVisuals, _stillTextImage,
              _animatedText, _textAlphaOnGameplay, _precisionBasedAlpha, _restingAlpha, _fadeDuration)

private:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnJudged(const OnTileHit_PointerDownArgs& hit);
    void OnCompleted(TileBase& tile);
    void OnGameStart(int);
    void OnChangeSprite(const Message& message);
    void FadeToRest();

    engine::Tween _fadeTween;
    std::vector<engine::Color> _moodChangeColors;
};

// The seasonal line, which is wider on tablets.
class PerfectLineHalloween : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> _spriteRenderer;
    engine::Ref<engine::Animator> _animation;
    DESCRIBED(PerfectLineHalloween, _spriteRenderer, _animation)

private:
    void OnCreated() override;
};

// What a theme puts in place of its placeholder line: holds the line, the zone and a seasonal line, and shows one.
class PerfectArea : public JudgementLine {
public:
    engine::Ref<PerfectLine> _perfectLine;
    engine::Ref<PerfectZone> _perfectZone;
    engine::Ref<engine::SpriteRenderer> _perfectLineHalloween;
    std::vector<engine::Ref<engine::Sprite>> _halloweenLineSprites;
    bool _isHalloweenTheme = false;

    void Setup(engine::Entity& lineTransform, ThemeController& themeController) override;
    void SetupPerfectZone(const std::vector<engine::Ref<engine::Sprite>>& moodChangeBackgrounds) const;
    DESCRIBED(PerfectArea, _perfectLine, _perfectZone, _perfectLineHalloween, _halloweenLineSprites, _isHalloweenTheme)

private:
    void OnEnabled() override;
    void OnPerfectLineEnableStateChange(const Message& message);
};

}  // namespace game
