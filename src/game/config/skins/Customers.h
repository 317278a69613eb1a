#pragma once
// Skins by build: resources/CustomAssetConfig.json holds values by key, and a "customer" gives one to its target when
// it is created.
#include <variant>

#include "engine/motion/Curve.h"
#include "engine/scene/Asset.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class RawImage;
class SpriteRenderer;
}  // namespace engine

namespace game::spinoff {

// clang-format off
enum class CustomAssetFieldType : int {
    String, Int, Float, Bool, Color, Vector2, Vector3, Vector2Int, Vector3Int, AnimationCurve,
    Sprite, Texture, Material, AnimationClip, AudioClip, SceneObject, SettingsAsset, Gradient
};
// clang-format on
DESCRIBED_ENUM(CustomAssetFieldType, String, Int, Float, Bool, Color, Vector2, Vector3, Vector2Int, Vector3Int,
               AnimationCurve, Sprite, Texture, Material, AnimationClip, AudioClip, SceneObject, SettingsAsset,
               Gradient)

struct AssetPath {
    std::string path;
};
using CustomValue = std::variant<std::monostate, std::string, int, float, bool, engine::Color, engine::Vec2,
                                 engine::Vec3, glm::ivec2, glm::ivec3, engine::Curve, engine::Gradient, AssetPath>;

// One value, kept as text. Numbers are joined by ","; the keys of a curve (time, value, two slopes) by ";"; a gradient
// is colour keys (time, r, g, b), "|", alpha keys (time, alpha).
struct CustomAssetElement {
    std::string key;
    CustomAssetFieldType fieldType = CustomAssetFieldType::String;
    std::string referenceData;  // the path of an asset
    std::string serializedData;

    CustomValue GetValue() const;  // throws for a malformed number among several
    void SetValue(CustomAssetFieldType type, const CustomValue& value);
    DESCRIBED(CustomAssetElement, key, fieldType, referenceData, serializedData)
};

// The elements of a skin, by key. In data its name is "game::spinoff::CustomAssetConfig". Of two elements with one key
// the first counts.
class CustomAssetConfig : public engine::Asset {
public:
    std::vector<CustomAssetElement> elements;

    static CustomAssetConfig& Instance();
    // `zero` for an unknown key; throws for a value of another type.
    template <class T>
    T GetValue(const std::string& key, T zero = {}) {
        const CustomAssetElement* element = Find(key);
        return element ? std::get<T>(element->GetValue()) : zero;
    }
    void SetValue(const std::string& key, const CustomValue& value);  // for this run
    DESCRIBED(CustomAssetConfig, elements)

private:
    CustomAssetElement* Find(const std::string& key);
};

class BaseCustomer : public engine::Component {
public:
    std::string key;
    DESCRIBED(BaseCustomer, key)

protected:
    engine::Color GetColor() const;
    template <class T>
    engine::Ref<T> GetAsset() const;
};

class ActiveObjectCustomer : public BaseCustomer {
    engine::Ref<engine::Entity> _targetObject;
    void OnCreated() override;
    DESCRIBED(ActiveObjectCustomer, _targetObject)
};

class AssetImageColorCustomer : public BaseCustomer {
    engine::Ref<engine::Image> _image;
    void OnCreated() override;
    DESCRIBED(AssetImageColorCustomer, _image)
};

class AssetImageSpriteCustomer : public BaseCustomer {
    engine::Ref<engine::Image> _image;
    void OnCreated() override;
    DESCRIBED(AssetImageSpriteCustomer, _image)
};

class AssetMultipleImageColorCustomer : public BaseCustomer {
    std::vector<engine::Ref<engine::Image>> _images;
    void OnCreated() override;
    DESCRIBED(AssetMultipleImageColorCustomer, _images)
};

class AssetRawImageColorCustomer : public BaseCustomer {
    engine::Ref<engine::RawImage> _rawImage;
    void OnCreated() override;
    DESCRIBED(AssetRawImageColorCustomer, _rawImage)
};

class AssetRawImageTextureCustomer : public BaseCustomer {
    engine::Ref<engine::RawImage> _rawImage;
    void OnCreated() override;
    DESCRIBED(AssetRawImageTextureCustomer, _rawImage)
};

class AssetSpriteRendererColorCustomer : public BaseCustomer {
    engine::Ref<engine::SpriteRenderer> _spriteRenderer;
    void OnCreated() override;
    DESCRIBED(AssetSpriteRendererColorCustomer, _spriteRenderer)
};

}  // namespace game::spinoff
