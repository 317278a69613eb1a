/*
 * Turns the screen's safe area into anchors for a box. Fit runs whenever the component is enabled,
 * with the banner's state asked directly, and again on each banner message, so a change in between
 * isn't missed while it is shown.
 */
#include "game/ui/widgets/screen/DetectNotchScreen.h"

#include "engine/draw/Screen.h"
#include "engine/ui/RectBox.h"
#include "game/ads/banners/BannerLayout.h"
#include "game/kit/bus/MessageBus.h"

namespace game {

bool NotchScreenUtils::IsNotchScreen(NotchScreenOrientaton orientation) {
    return (orientation == NotchScreenOrientaton::Portrait ? GetAreaSafe().y : GetAreaSafe().x) > 0;
}

engine::Rect NotchScreenUtils::GetAreaSafe() { return engine::TheScreen().safeArea; }

void DetectNotchScreen::OnCreated() {
    MessageBus::Instance().Subscribe(MessageBusType::TopBannerStatus, {this, &DetectNotchScreen::OnTopBannerStatus});
}

void DetectNotchScreen::OnEnabled() { Fit(BannerLayout::CheckTopBannerShown()); }

void DetectNotchScreen::OnTopBannerStatus(const Message& message) { Fit(message.data.Or(false)); }

void DetectNotchScreen::Fit(bool isBannerShown) const {
    engine::RectBox& box = engine::RectBox::Need(Owner());
    // With the banner shown, the anchors stay as they are and only the offsets from them are
    // cleared; skipReset passes over this.
    if (isBannerShown && !skipReset) {
        box.SetAnchoredPosition(engine::Vec2(0));
        box.SetSizeDelta(engine::Vec2(0));
        return;
    }
    const engine::Rect safe = NotchScreenUtils::GetAreaSafe();
    const engine::Vec2 screen = engine::TheScreen().Size();
    // Anchors are fractions of the screen: a safe area from 100 to 2000 on a height of 2000 gives
    // 0.05 to 1.
    box.SetAnchors(engine::Vec2(safe.x, safe.y) / screen, engine::Vec2(safe.Right(), safe.Top()) / screen);
}

}  // namespace game
