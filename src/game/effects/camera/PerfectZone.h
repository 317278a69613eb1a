/*
 * Declares the zone's parts and the alphas it moves between. The canvas group's alpha carries the
 * flash, and the graphics' own colours carry the mood tint, so the two do not disturb each other.
 */
#pragma once
#include "engine/base/math/Math.h"
#include "engine/motion/Tween.h"
#include "game/gameplay/judging/HitPrecision.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Canvas;
class CanvasGroup;
class Graphic;
class RectBox;
class Sprite;
}  // namespace engine

namespace game {

// A band around the perfect line that flashes with each judged tap and fades back.
class PerfectZone : public Listener {
public:
    engine::Ref<engine::RectBox> _rectTransform;
    engine::Ref<engine::Canvas> _mainCanvas;
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    // Tinted without a null check, so every entry has to be set.
    std::vector<engine::Ref<engine::Graphic>> _moodChangeVisuals;
    engine::Ref<engine::Graphic> _stillTextImage;
    engine::Ref<engine::Entity> _animatedText;
    float _textAlphaOnGameplay = 1;
    // The alpha a hit of each precision jumps to; a precision left out does not flash.
    std::map<HitPrecision, float> _precisionBasedAlpha;
    // The alpha shown from the first frame and after each fade, and the seconds a fade takes.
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

}  // namespace game
