#pragma once
// Skins by overriding: a component names properties of its neighbours and, for each, a key of the active asset set.
//
//     "CustomAssetUser": { "_overrideProperties": [
//         { "CustomAssetKey": "HomeBg", "Component": ".:Image", "PropertyName": "color", "ValueType": "Color" } ] }
#include "engine/scene/Asset.h"
#include "game/config/skins/CustomAssetKey.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

enum class CustomValueType : int { EngineObject, Color, Int, Float, String, Bool, Vector2, Vector3, None };

DESCRIBED_ENUM(CustomValueType, EngineObject, Color, Int, Float, String, Bool, Vector2, Vector3, None)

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
    const CustomAssetValue* Find(CustomAssetKey key) const;  // looks in the set that GetCustomAssetSo returns
    DESCRIBED(CustomAssetConfig, IsEnabled, DefaultCustomAssetSo, OldCustomAssetSo)
};

// Holds the configuration for the users of its scene.
class CustomAssetInit : public SingletonMono<CustomAssetInit> {
public:
    engine::Ref<game::CustomAssetConfig> CustomAssetConfig;
    static const game::CustomAssetConfig* SceneConfig() { return Instance().CustomAssetConfig.Get(); }
    DESCRIBED(CustomAssetInit, CustomAssetConfig)
};

struct OverrideProperty {
    game::CustomAssetKey CustomAssetKey = {};
    engine::Ref<engine::Component> Component;
    std::string PropertyName;
    CustomValueType ValueType = CustomValueType::EngineObject;
    DESCRIBED(OverrideProperty, CustomAssetKey, Component, PropertyName, ValueType)
};

}  // namespace game
