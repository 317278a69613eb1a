#include "game/themes/backgrounds/DefaultThemeBackground.h"

#include "engine/draw/SpriteRenderer.h"

namespace game {

void DefaultThemeBackground::OnMoodChange(int mood) { StartStep(Change(mood)); }

engine::Routine DefaultThemeBackground::Change(int mood) {
    co_await engine::Seconds(_transitionDelay);
    if (_backgroundRenderer) _backgroundRenderer->sprite = SpriteOf(mood);
}

}  // namespace game
