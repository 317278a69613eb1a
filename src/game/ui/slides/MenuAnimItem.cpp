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
    engine::TheTweens().Kill(Owner());  // a slow way out would outlast a quick way back in
    if (isActive) Owner().SetActive(true);
    const float y = (isActive ? animIn : animOut)->LocalPosition().y;
    engine::Tween slide = engine::MoveLocalYTo(Owner(), y, isActive ? 0.25 : 0.6).SetDelay(kBarDelay).SetUnscaled();
    if (!isActive) slide.OnComplete({*this, [this] { Owner().SetActive(false); }});
}

}  // namespace game
