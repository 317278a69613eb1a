#pragma once
#include "game/config/skins/CustomAssetUser.h"
#include "game/config/skins/CustomAssets.h"

namespace engine {
class RectBox;
}  // namespace engine

namespace game {

// Lets overrides reach the sides, size, pivot and position of a box, as properties of its own. It applies them when it
// is created, also where the configuration is not enabled.
class CustomAssetRectTransform : public CustomAssetUser {
public:
    engine::Ref<engine::RectBox> _targetTransform;  // none: its own
    std::vector<OverrideProperty> _overridePropertyList;

private:
    void OnCreated() override;

    // Each is applied and forgotten, so that copies take only what followed from it.
    std::optional<float> Top, Bottom, Width, Height, PivotX, PivotY;
    std::optional<engine::Vec2> TopBottom, LeftRight, SizeDelta, Pivot, PositionV2;
    std::optional<engine::Vec3> Position;
    void ApplyWritten();

    DESCRIBED(CustomAssetRectTransform, _targetTransform, _overridePropertyList, Top, Bottom, Width, Height, PivotX,
              PivotY, TopBottom, LeftRight, SizeDelta, Pivot, PositionV2, Position)
};

}  // namespace game
