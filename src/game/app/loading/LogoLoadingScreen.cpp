/*
 * Puts the build's splash logo on the assigned image, or the owner's own, when the component is
 * created.
 */
#include "game/app/loading/LogoLoadingScreen.h"

#include "engine/ui/Image.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"

namespace game {

void LogoLoadingScreen::OnCreated() {
    if (!_backgroundImage) _backgroundImage = Owner().Get<engine::Image>();
    _backgroundImage->sprite = Singleton::GameInfo().SplashLogoSprite();
}

}  // namespace game
