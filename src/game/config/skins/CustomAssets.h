#pragma once
// Skins by overriding: a component names properties of its neighbours and, for each, a key of the active asset set.
//
//     "CustomAssetUser": { "_overrideProperties": [
//         { "CustomAssetKey": "HomeBg", "Component": ".:Image", "PropertyName": "color", "ValueType": "Color" } ] }
#include "engine/scene/Asset.h"
#include "game/config/skins/CustomAssetKey.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace engine {
class RectBox;
}

namespace game {

enum class CustomValueType : int { EngineObject, Color, Int, Float, String, Bool, Vector2, Vector3, None };
DESCRIBED_ENUM(CustomValueType, EngineObject, Color, Int, Float, String, Bool, Vector2, Vector3, None)
enum class CustomAssetInitializeTiming : int { WhenCreated, WhenStarted, Custom };
DESCRIBED_ENUM(CustomAssetInitializeTiming, WhenCreated, WhenStarted, Custom)

// What a key stands for: at most one value of each kind.
struct CustomAssetValue {
    std::optional<std::string> EngineObject;  // the path of an asset
    std::optional<engine::Color> Color;
    std::optional<int> Int;
    std::optional<float> Float;
    std::optional<std::string> String;
    std::optional<bool> Bool;
    std::optional<engine::Vec2> Vector2;
    std::optional<engine::Vec3> Vector3;
    DESCRIBED(CustomAssetValue, EngineObject, Color, Int, Float, String, Bool, Vector2, Vector3)
};

// An asset set.
class CustomAssetSo : public engine::Asset {
public:
    std::map<CustomAssetKey, CustomAssetValue> CustomAssetDictionary;
    DESCRIBED(CustomAssetSo, CustomAssetDictionary)
};

// The asset sets of a build. In data its name is "game::CustomAssetConfig".
class CustomAssetConfig : public engine::Asset {
public:
    bool IsEnabled = false;
    engine::Ref<CustomAssetSo> DefaultCustomAssetSo, OldCustomAssetSo;

    const CustomAssetSo* GetCustomAssetSo() const;  // the old one where the flag CustomAssetVersion asks for it
    const CustomAssetValue* Find(CustomAssetKey key) const;  // in that one
    DESCRIBED(CustomAssetConfig, IsEnabled, DefaultCustomAssetSo, OldCustomAssetSo)
};

// Holds the configuration for the users of its scene.
class CustomAssetInit : public SingletonMono<CustomAssetInit> {
public:
    engine::Ref<game::CustomAssetConfig> CustomAssetConfig;
    DESCRIBED(CustomAssetInit, CustomAssetConfig)
};

struct OverrideProperty {
    game::CustomAssetKey CustomAssetKey = {};
    engine::Ref<engine::Component> Component;
    std::string PropertyName;
    CustomValueType ValueType = CustomValueType::EngineObject;
    DESCRIBED(OverrideProperty, CustomAssetKey, Component, PropertyName, ValueType)
};

// Writes values of the active asset set into components. An override that lacks anything, or whose value is of another
// type than its property, does nothing.
class CustomAssetUser : public engine::Component {
public:
    CustomAssetInitializeTiming _initializeTiming = CustomAssetInitializeTiming::WhenCreated;
    std::vector<OverrideProperty> _overrideProperties;
    CustomAssetKey _eventCustomAssetKey = {};
    bool IsEventOnly = false;
    engine::Event<> _onCustomAssetLoaded;  // when the set holds the event's key

    void InitializeCustomAsset();
    void PerformAction();
    void ApplyOverrideProperty(const OverrideProperty& overrideProperty, const CustomAssetConfig* customAssetConfig);
    static std::string GetElementPath(const engine::Entity& object);  // "/Canvas/Panel/Button"
    DESCRIBED(CustomAssetUser, _initializeTiming, _overrideProperties, _eventCustomAssetKey, IsEventOnly,
              _onCustomAssetLoaded, InitializeCustomAsset, PerformAction)

protected:
    void OnCreated() override;
    void OnFirstFrame() override;
};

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
