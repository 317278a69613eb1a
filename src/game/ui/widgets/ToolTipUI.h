#pragma once
#include "engine/input/Pointer.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace game {

// Pops a tooltip up when its object is tapped, and takes it away again. templates/kit/ToolTip is such a bubble.
class ToolTipUI : public engine::Component, public engine::IPointerClick {
public:
    engine::Ref<engine::Entity> _toolTipObject;
    float _displayDuration = 0.5f;  // of coming and going
    float _autoHideDelay = 2;
    engine::Ease _showEase = engine::Ease::OutBack, _hideEase = engine::Ease::InBack;
    bool _isAutoHide = true, _isShowWhenStart = false, _canTap = true;
    bool _autoShowOnce = false;  // by itself, once on each installation
    std::string _autoShowId;

    void Show();
    void Hide();
    void AutoHide();
    void StopAutoHide() { autoHide_.Kill(); }
    bool IsShowing() const { return _isShowing; }
    DESCRIBED(ToolTipUI, _toolTipObject, _displayDuration, _autoHideDelay, _showEase, _hideEase, _isAutoHide,
              _isShowWhenStart, _canTap, _autoShowOnce, _autoShowId, Show, Hide)

private:
    void OnFirstFrame() override;
    void OnDisabled() override { Hide(); }
    void OnPointerClick(const engine::PointerEvent&) override;
    void Animate(bool show);
    std::string Preference() const { return "Tonvale.ToolTipUI" + _autoShowId; }

    bool _isShowing = false;
    engine::Tween scale_, fade_, autoHide_;
};

}  // namespace game
