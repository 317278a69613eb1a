#pragma once
#include "engine/scene/Entity.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class VisualState;

// One word of a row of tabs, in its chosen or its plain look. Any part may be left out.
class FilterTab : public engine::Component {
public:
    engine::Color _colorTextActive, _colorTextInActive;
    int _inactiveFontSize = 20, _activeFontSize = 26;
    engine::Ref<VisualState> _backgroundState;  // 1 while it is chosen
    engine::Ref<engine::Entity> _bg;            // seen while it is chosen
    engine::Ref<engine::Label> _text;

    void SetActive(bool isActive) const;
    DESCRIBED(FilterTab, _colorTextActive, _colorTextInActive, _inactiveFontSize, _activeFontSize, _backgroundState,
              _bg, _text, SetActive)
};

}  // namespace game
