#include "game/songlists/StarGroupUI.h"

#include "engine/motion/TweenValue.h"
#include "engine/ui/Image.h"

namespace game {

void StarGroupUI::SetupStarIcons(int star, int crown) {
    for (std::size_t i = 0; i < icons.size(); ++i) {
        const int place = static_cast<int>(i);
        icons[i]->SetSprite(place < crown ? crownActive : place < star ? starActive : starNormal);
        if (isAutoShowAnimationAppear && place < star) Appear(icons[i]->Owner(), i);
    }
}

void StarGroupUI::Appear(engine::Entity& icon, std::size_t place) const {
    engine::TheTweens().Kill(icon);
    icon.SetLocalScale(engine::Vec3(0, 0, 1));
    engine::ScaleTo(icon, engine::Vec3(1), 0.35)
        .SetDelay(0.25 + 0.15 * static_cast<double>(place))
        .SetEase(engine::Ease::OutBack);
}

}  // namespace game
