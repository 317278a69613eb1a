#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {
class CanvasGroup;
class Label;
}  // namespace engine

namespace game {

// On which side of its anchor a bubble stands, and to which side it extends.
enum class TooltipOrientation : int { TopToLeft = 0, TopToRight = 1, BottomToLeft = 2, BottomToRight = 3 };
DESCRIBED_ENUM(TooltipOrientation, TopToLeft, TopToRight, BottomToLeft, BottomToRight)

// A speech bubble about coins that goes away by itself. Its template is drawn for BottomToLeft and mirrored from there.
class CurrencyTooltip : public engine::Component {
public:
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<engine::Label> _tooltipText;
    float _displayDuration = 2;  // seconds

    engine::Entity* ParentObject() const;
    void Setup(engine::Entity& parent, TooltipOrientation orientation, engine::Vec3 positionOffset);
    void SetMessage(std::string message, engine::Color textColor) const;
    void Show();
    void Hide();  // destroys one that is not persistent
    void SetPersistent(bool isPersistent) { isPersistent_ = isPersistent; }
    DESCRIBED(CurrencyTooltip, _canvasGroup, _tooltipText, _displayDuration)

private:
    void OnFrame() override;

    engine::Tween fade_;
    float displayElapsedTime_ = 0;
    bool isShowing_ = false, isPersistent_ = false;
};

}  // namespace game
