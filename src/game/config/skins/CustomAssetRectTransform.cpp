#include "game/config/skins/CustomAssetRectTransform.h"

#include "engine/ui/RectBox.h"

namespace game {

using namespace engine;

void CustomAssetRectTransform::OnCreated() {
    if (!_targetTransform) _targetTransform = RectBox::Of(Owner());
    for (const OverrideProperty& one : _overridePropertyList) {
        ApplyOverrideProperty(one, CustomAssetInit::SceneConfig());
        ApplyWritten();
    }
}

void CustomAssetRectTransform::ApplyWritten() {
    RectBox& box = *_targetTransform;
    const auto take = [](auto& written) { return std::exchange(written, {}); };
    if (const auto both = take(TopBottom)) std::tie(Top, Bottom) = std::pair(both->x, both->y);
    if (const auto top = take(Top)) box.SetOffsets(box.OffsetMin(), {box.OffsetMax().x, -*top});
    if (const auto bottom = take(Bottom)) box.SetOffsets({box.OffsetMin().x, *bottom}, box.OffsetMax());
    if (const auto both = take(LeftRight)) box.SetOffsets({both->x, box.OffsetMin().y}, {-both->y, box.OffsetMax().y});
    const Vec2 size = take(SizeDelta).value_or(box.SizeDelta()), pivot = take(Pivot).value_or(box.Pivot());
    box.SetSizeDelta({take(Width).value_or(size.x), take(Height).value_or(size.y)});
    box.SetPivot({take(PivotX).value_or(pivot.x), take(PivotY).value_or(pivot.y)});
    if (const auto position = take(Position)) box.SetAnchoredPosition(Vec2(*position));
    if (const auto position = take(PositionV2)) box.SetAnchoredPosition(*position);
}

}  // namespace game
