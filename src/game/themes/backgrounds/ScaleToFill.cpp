#include "game/themes/backgrounds/ScaleToFill.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SpriteRenderer.h"
#include "game/kit/logging/LogV2.h"
#include "game/ui/TovHelpers.h"

namespace game {

using engine::Vec2;

using engine::Vec3;

void ScaleToFill::OnCreated() {
    SetupDefaultSize();
    Scale();
}

Vec3 ScaleToFill::GetCurrentScale() const { return Owner().LocalScale(); }

std::optional<engine::Bounds> ScaleToFill::TryGetCombinedBounds() const {
    std::optional<engine::Bounds> all;
    for (const auto& renderer : spriteRenderers) {
        if (!renderer) continue;
        const engine::Bounds one = renderer->WorldBounds();
        const Vec3 min = all ? glm::min(all->Min(), one.Min()) : one.Min();
        const Vec3 max = all ? glm::max(all->Max(), one.Max()) : one.Max();
        all = {(min + max) / 2.0f, (max - min) / 2.0f};
    }
    return all;
}

void ScaleToFill::SetupDefaultSize() {
    const auto layout = TryGetCombinedBounds();
    if (!layout) {
        return LogV2::LogError("SetupDefaultSize() should assign some background spriterenderer to array first");
    }
    size = layout->Size();
    originalScale = Owner().LocalScale();
    isMeasured_ = true;
}

Vec2 ScaleToFill::MeasureView() {
    TovHelpers::GetViewMinMax(*mainCam, minCam, maxCam);
    const engine::Rect rect = mainCam->PixelRect();
    const Vec2 screen = engine::TheScreen().Size();
    const auto pixels = [](float own, float ofScreen) {
        const float count = own < 1 ? ofScreen : own;
        return count < 2 ? 1 : count;
    };
    const Vec2 unit = Vec2(maxCam - minCam) / Vec2(pixels(rect.width, screen.x), pixels(rect.height, screen.y));
    const Vec2 low = Vec2(minCam) + unit * Vec2(_leftOffsetPx, _bottomOffsetPx);
    const Vec2 high = Vec2(maxCam) - unit * Vec2(_rightOffsetPx, _topOffsetPx);
    sizeViewPort = glm::max(high - low, Vec2(0.001f));
    return (low + high) / 2.0f;
}

Vec2 ScaleToFill::ScaleByRule() const {
    const Vec2 fit = Vec2(originalScale) * sizeViewPort / size;
    const float lacking = sizeViewPort.y - fit.x * size.y / originalScale.y;  // in height, once the width fits
    switch (scaleRule) {
        case ScaleToFillRule::Default: return Vec2(lacking > 0 ? fit.y : fit.x);
        case ScaleToFillRule::FollowScaleX:
            for (const auto& renderer : spriteRenderers) {
                if (!renderer || lacking <= 0) continue;
                const Vec3 place = renderer->Owner().LocalPosition();
                renderer->Owner().SetLocalPosition({place.x, place.y - lacking / 2, 0});
            }
            return Vec2(fit.x);
        case ScaleToFillRule::FollowXFillYUp: return {fit.x, originalScale.y};
        case ScaleToFillRule::FitXY: return fit;
    }
    return originalScale;
}

void ScaleToFill::Scale() {
    if (!mainCam) mainCam = engine::Camera::Main();  // there may have been none when the scene was made
    if (!mainCam) return;
    if (!isMeasured_) SetupDefaultSize();
    const Vec2 middle = MeasureView();
    if (size.x <= 0 || size.y <= 0) return;
    const Vec2 scale = ScaleByRule();
    Owner().SetLocalScale({scale, scale.x});
    if (const auto layout = TryGetCombinedBounds()) {
        Owner().SetPosition(Owner().Position() + Vec3(middle - Vec2(layout->center), 0));
        bounds = layout->Size();
    }
    OnSizeChanged();
}

void ScaleEffectFlowScaleFill::OnCreated() {
    for (const auto& effect : scales) usual_.push_back(effect ? effect->LocalScale() : Vec3(1));
    if (target) target->OnSizeChanged += {this, &ScaleEffectFlowScaleFill::OnSizeChange};
}

void ScaleEffectFlowScaleFill::OnSizeChange() const {
    const Vec3 by = target->GetCurrentScale();
    for (std::size_t i = 0; i < usual_.size(); ++i) {
        if (scales[i]) scales[i]->SetLocalScale({by.x * usual_[i].x, 1, by.y * usual_[i].z});
    }
}

void ScaleFitTile::OnFirstFrame() {
    if (Target) Owner().SetLocalScale({WidthRatio * Target->Size().x * Target->Owner().LocalScale().x / Width, 1, 1});
}

}  // namespace game
