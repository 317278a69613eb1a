#include "game/home/list/FilterTab.h"

#include "engine/ui/Label.h"
#include "game/home/HomeHelpers.h"
#include "game/ui/states/VisualState.h"

namespace game {

void FilterTab::SetActive(bool isActive) const {
    ShowIfSet(_bg, isActive);
    if (_text) {
        _text->color = isActive ? _colorTextActive : _colorTextInActive;
        _text->size = static_cast<float>(isActive ? _activeFontSize : _inactiveFontSize);
    }
    if (_backgroundState) _backgroundState->SetState(isActive ? 1 : 0, true);
}

}  // namespace game
