#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/Component.h"
#include "game/songlists/card/HighScoreText.h"
#include "game/ui/text/MoveTextBox.h"

namespace engine {
class CanvasGroup;
class Image;
class Label;
class Material;
class ScrollView;
class Sprite;
}  // namespace engine

namespace game {

class CellView;

// Fades in what only an open card shows, and drives every IEasedAnimatable below it.
class SongCardAnimation : public engine::Component {
public:
    std::vector<engine::Ref<engine::CanvasGroup>> _canvasGroups;
    std::vector<engine::Ref<engine::Image>> _fadeImages;  // hidden while it is closed
    std::vector<engine::Ref<engine::Label>> _texts;
    DESCRIBED(SongCardAnimation, _canvasGroups, _fadeImages, _texts)

private:
    void OnCreated() override;
    void OnProgress(float progress);
    std::vector<engine::Ref<IEasedAnimatable>> easedAnimatables_;
};

// Blends the label on its object between two colours.
class TextColorLerp : public engine::Component, public ITextColorLerp, public IEasedAnimatable {
public:
    engine::Color colorFrom, colorTo{1, 0, 0, 1};
    float ratio = 0;

    void ApplyEased(float eased) override;
    void SetColorFrom(engine::Color color) override;  // the first call settles what ResetColors goes back to
    void SetColorTo(engine::Color color) override;
    void ResetColors() override;
    DESCRIBED(TextColorLerp, colorFrom, colorTo, ratio)

private:
    void OnCreated() override;
    void Paint() const;
    std::optional<std::pair<engine::Color, engine::Color>> original_;
};

// A frame around the open card, in the K-pop look.
class SongCardHighlightKpop : public engine::Component {
public:
    engine::Ref<CellView> songCardUGui;
    engine::Ref<engine::Image> uiHighlightKpop;
    DESCRIBED(SongCardHighlightKpop, songCardUGui, uiHighlightKpop)

private:
    void OnCreated() override;
};

enum class SongCardBGType : int { Normal = 0, Deluxe = 1 };

DESCRIBED_ENUM(SongCardBGType, Normal, Deluxe)

// The background of a card, plain or deluxe.
class SongCardBG : public engine::Component {
public:
    engine::Ref<engine::Image> _bgImage;
    engine::OrderedMap<SongCardBGType, engine::Ref<engine::Sprite>> _bgSprites;

    void SetBGType(SongCardBGType type);
    DESCRIBED(SongCardBG, _bgImage, _bgSprites, SetBGType)
};

// Tells a cover's masking material how large the cover is.
class SongCardCoverMaskHelper : public engine::Component {
public:
    engine::Ref<engine::Image> _image;
    engine::Ref<engine::Material> _material;
    bool _isAutoUpdate = true;
    DESCRIBED(SongCardCoverMaskHelper, _image, _material, _isAutoUpdate)

private:
    void OnCreated() override;
    void OnLateFrame() override;
    engine::Vec2 lastSize_{0};
};

// Shifts its box a little against the scrolling of the list, so that it seems to lie deeper.
class ParallaxImage : public engine::Component {
public:
    float _parallaxSpeed = 0.02f, _offsetMin = -20, _offsetMax = 5;

    void ApplyParallax();
    bool IsAtScreenCenter(float threshold) const { return std::abs(AboveCenter()) < threshold; }
    void SetParallaxSpeed(float speed) { _parallaxSpeed = std::clamp(speed, 0.0f, 1.0f); }
    void ResetPosition();
    DESCRIBED(ParallaxImage, _parallaxSpeed, _offsetMin, _offsetMax)

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    float AboveCenter() const;

    engine::Ref<engine::ScrollView> scrollRect_;
    engine::Vec2 initialPosition_{0};
};

}  // namespace game
