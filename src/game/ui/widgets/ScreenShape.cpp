/*
 * Measures the screen and corrects positions or scales to match, mostly once at the first frame or
 * on each enabling. DetectScreenSize sorts the device into a class when it is created, and
 * ScaleForIPad reads that class to pick a scale. The other components test for a notch or measure
 * the screen themselves and share no state.
 */
#include "game/ui/widgets/ScreenShape.h"

#include "engine/draw/Screen.h"
#include "engine/ui/RectBox.h"
#include "game/ads/banners/BannerLayout.h"
#include "game/ui/widgets/DetectNotchScreen.h"

namespace game {

void ChangePositionOnNotchScreen::OnFirstFrame() {
    if (!NotchScreenUtils::IsNotchScreen(GameOrientation)) return;
    // An object with a RectBox is not moved, only warned about.
    if (engine::RectBox::Of(Owner())) {
        return engine::LogWarning(Owner().name + ": please use script DetectNotchScreen for RecTransform !!");
    }
    // The offset is added to the present position, so a second run would shift the object twice.
    Owner().SetLocalPosition(Owner().LocalPosition() + engine::Vec3(PosOffset, 0));
}

void FixPositionIPX::OnFirstFrame() {
    const bool hasNotch = NotchScreenUtils::IsNotchScreen(NotchScreenOrientaton::Portrait);
    for (const auto& [target, plain, notched] : FixPositonObjects) {
        if (target) target->SetLocalPosition(target->LocalPosition() + (hasNotch ? notched : plain));
    }
}

float DetectScreenSize::DeviceDiagonalSizeInInches() {
    // Pixels over dots per inch give inches: 1080 by 1920 at 400 dpi is 2.7 by 4.8, a diagonal of
    // about 5.5.
    return glm::length(engine::TheScreen().Size() / engine::TheScreen().dpi);
}

void DetectScreenSize::OnCreated() {
    const engine::Vec2 size = engine::TheScreen().Size();
    const float diagonal = DeviceDiagonalSizeInInches(), ratio = std::max(size.x, size.y) / std::min(size.x, size.y);
    // The tests are not exclusive and the last match wins: a 10 inch screen of 16 to 9 is Ipad
    // here, then FullHD by its ratio of 1.78. With no match the default FullHD stays.
    if (diagonal > 6.5f && ratio < 2) scaleScreenType = ScaleScreenType::Ipad;
    if (diagonal >= 6 && ratio >= 2) scaleScreenType = ScaleScreenType::Promax;
    if (ratio >= 1.7f && ratio <= 1.8f) scaleScreenType = ScaleScreenType::FullHD;
}

void ScaleForIPad::OnEnabled() {
    // Indexed by ScaleScreenType, so the order must follow the enum: FullHD 1.27, Ipad 1.7, Promax
    // 1.05.
    constexpr std::array kScales{1.27f, 1.7f, 1.05f};
    const float scale = kScales.at(static_cast<std::size_t>(DetectScreenSize::Instance().GetScreenType()));
    for (const engine::Ref<engine::Entity>& object : listScaleObjects) {
        if (object) object->SetLocalScale({scale, scale, 1});
    }
}

void ResizeTablet::OnFirstFrame() {
    const engine::Vec2 size = engine::TheScreen().Size();
    // Width over height must lie between 0.65 and 0.85, so 1536 by 2048 matches at 0.75, but the
    // same screen on its side, at 1.33, does not.
    if (Approximation(size.x / size.y, TABLET_RATIO, 0.1f)) Owner().SetLocalScale(engine::Vec3(scaleSize));
}

void EffectButton::OnEnabled() {
    const engine::Vec2 size = engine::TheScreen().Size();
    const float aspect = size.x / size.y;
    // Either shape or pixel count makes a tablet: 1600 by 2560 has an aspect of only 0.625 but
    // passes by its pixels. This is asked before isTall, so it wins where both hold.
    const bool isTablet = aspect > 0.74f || (size.x > 1500 && size.y > 2000);
    const bool isTall = size.x >= 828 && aspect <= 0.55f && size.y >= 1792;
    Owner().SetLocalScale(isTablet ? engine::Vec3(0.51f, 0.48f, 1)
                          : isTall ? engine::Vec3(0.33f, 0.4f, 1)
                                   : engine::Vec3(0.39f, 0.43f, 1));
}

}  // namespace game
