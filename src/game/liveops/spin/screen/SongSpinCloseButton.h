#pragma once
#include "engine/motion/Tween.h"
#include "engine/ui/RectBox.h"

namespace game {

// Goes away while the wheel turns.
class SongSpinCloseButton : public engine::Component {
public:
    engine::Ref<engine::RectBox> _button;
    float _animDuration = 0.3f;
    void SetActive(bool isActive);
    DESCRIBED(SongSpinCloseButton, _button, _animDuration, SetActive)

private:
    engine::Tween _scaleTween;
};

}  // namespace game
