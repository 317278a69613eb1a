#include "game/ui/slides/MenuAnimItem.h"

#include "engine/motion/TweenValue.h"
#include "game/ui/TovHelpers.h"

namespace game {
namespace {

constexpr double kBarDelay = 0.1;

}  // namespace

void MenuAnimItem::SetActive(bool active) {
    engine::Entity& bar = Owner();
    const engine::Vec3 place = (active ? animIn : animOut)->Position();
    engine::TheTweens().Kill(bar);
    if (!bar.Active()) return bar.SetPosition(place);
    engine::TweenOf<float>(
        bar, [&bar] { return bar.Position().y; }, [&bar](const float& y) { TovHelpers::SetY(bar, y); }, place.y, 0.5)
        .SetDelay(kBarDelay)
        .SetUnscaled();
}

void MenuAnimItem::SetActiveLocal(bool isActive) {
    engine::Entity& bar = Owner();
    engine::TheTweens().Kill(bar);  // a slow way out would outlast a quick way back in
    const float in = animIn->LocalPosition().y, out = animOut->LocalPosition().y;
    if (!bar.OwnActive()) TovHelpers::SetLocalY(bar, out);
    if (isActive) {
        bar.SetActive(true);
        engine::MoveLocalYTo(bar, in, 0.25).SetDelay(kBarDelay).SetUnscaled();
    } else if (bar.OwnActive()) {
        engine::MoveLocalYTo(bar, out, 0.6).SetDelay(kBarDelay).SetUnscaled().OnComplete([&bar] {
            bar.SetActive(false);
        });
    }
}

}  // namespace game
