/*
 * Puts the splash background on the assigned image, or else on the owner's own, once when the
 * component is created.
 */
#include "game/app/loading/LoadingBackground.h"

#include "engine/ui/Image.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"

namespace game {

void LoadingBackground::OnCreated() {
    if (!_backgroundImage) _backgroundImage = Owner().Get<engine::Image>();
    _backgroundImage->sprite = Singleton::GameInfo().SplashBackgroundSprite();
    _backgroundImage->covers = true;
}

}  // namespace game
