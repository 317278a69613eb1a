#include "game/gameplay/judging/pieces/UIEventForwarder.h"

#include "engine/draw/Camera.h"
#include "engine/space/Collider.h"
#include "engine/space/Space.h"
#include "game/gameplay/tiles/TileBase.h"

namespace game {

engine::Vec3 UIEventForwarder::OnField(engine::Vec2 screen) const {
    const engine::Camera* camera = mainCamera ? mainCamera.Get() : TileBase::CurrentCamera();
    const engine::Vec3 place = camera ? camera->ScreenToWorld({screen, 0}) : engine::Vec3(0);
    return {place.x, place.y, 0};
}

engine::Entity* UIEventForwarder::Below(engine::Vec2 screen) const {
    const auto found = engine::TheSpace().At(engine::Vec2(OnField(screen)));
    return found.empty() ? nullptr : &found.front()->Owner();
}

engine::PointerEvent UIEventForwarder::OfField(const engine::PointerEvent& event) const {
    engine::PointerEvent passed = event;
    passed.press.world = OnField(event.press.screen);
    passed.current.world = OnField(event.current.screen);
    return passed;
}

void UIEventForwarder::OnPointerDown(const engine::PointerEvent& event) {
    activeTarget = nullptr;
    const engine::Entity* below = Below(event.press.screen);
    auto* handler = below ? below->GetAbove<engine::IPointerDown>() : nullptr;
    if (!handler) return;
    activeTarget = dynamic_cast<engine::Component&>(*handler).Owner();
    handler->OnPointerDown(OfField(event));
}

void UIEventForwarder::OnDrag(const engine::PointerEvent& event) {
    if (auto* handler = activeTarget ? activeTarget->Get<engine::IDrag>() : nullptr) handler->OnDrag(OfField(event));
}

void UIEventForwarder::OnPointerUp(const engine::PointerEvent& event) {
    const engine::Ref<engine::Entity> target = std::exchange(activeTarget, nullptr);
    if (auto* handler = target ? target->Get<engine::IPointerUp>() : nullptr) handler->OnPointerUp(OfField(event));
}

void UIEventForwarder::OnPointerEnter(const engine::PointerEvent& event) {
    auto* handler = activeSlideTile ? activeSlideTile->Get<engine::IPointerEnter>() : nullptr;
    if (handler) handler->OnPointerEnter(OfField(event));
}

void UIEventForwarder::OnPointerExit(const engine::PointerEvent& event) {
    auto* handler = activeSlideTile ? activeSlideTile->Get<engine::IPointerExit>() : nullptr;
    if (handler) handler->OnPointerExit(OfField(event));
}

void UIEventForwarder::PassEventToWorld(const engine::PointerEvent& event) const {
    const engine::Entity* below = Below(event.current.screen);
    TileBase* tile = below ? below->GetAbove<TileBase>() : nullptr;
    if (tile && !tile->isHit) tile->Hit(OnField(event.current.screen));
}

}  // namespace game
