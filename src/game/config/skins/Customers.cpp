#include "game/config/skins/Customers.h"

#include "engine/base/text/Format.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Assets.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"

namespace game::spinoff {
namespace {

using namespace engine;
using Field = CustomAssetFieldType;

// All zeros for another count of parts.
template <int count, class T = float>
glm::vec<count, T> Numbers(const std::string& text) {
    glm::vec<count, T> numbers(0);
    const std::vector<std::string> parts = Split(text, ",");
    if (parts.size() != count) return numbers;
    for (int i = 0; i < count; ++i) {
        const std::optional<T> number = ParseNumber<T>(Trim(parts[static_cast<std::size_t>(i)]));
        if (!number) throw std::invalid_argument("a custom asset has a malformed number: " + text);
        numbers[i] = *number;
    }
    return numbers;
}

std::vector<std::string> Keys(const std::string& text) { return Split(text, ";", EmptyParts::Drop); }

Curve StringToAnimationCurve(const std::string& text) {
    Curve curve;
    for (const std::string& key : Keys(text)) {
        const Vec4 n = Numbers<4>(key);
        curve.keys.push_back({n.x, n.y, n.z, n.w});
    }
    return curve;
}

// The engine's gradients have one kind of key: each time of either kind gets one.
Gradient StringToGradient(const std::string& text) {
    const std::vector<std::string> halves = Split(text, "|");
    Gradient colors, alphas, both;
    if (halves.size() != 2) return both;
    std::set<float> times;
    for (const std::string& key : Keys(halves[0])) {
        const Vec4 n = Numbers<4>(key);
        colors.keys.push_back({*times.insert(n.x).first, {n.y, n.z, n.w}});
    }
    for (const std::string& key : Keys(halves[1])) {
        const Vec2 n = Numbers<2>(key);
        alphas.keys.push_back({*times.insert(n.x).first, Color().WithAlpha(n.y)});
    }
    for (const float time : times) both.keys.push_back({time, colors.At(time) * alphas.At(time)});
    return both;
}

struct ToText {
    template <class... N>
    static std::string Joined(N... numbers) {
        return Join(std::array{FormatNumber(numbers)...}, ",");
    }
    std::string operator()(std::monostate) const { return ""; }
    std::string operator()(const AssetPath&) const { return ""; }
    std::string operator()(const std::string& text) const { return text; }
    std::string operator()(bool on) const { return on ? "1" : "0"; }
    std::string operator()(int number) const { return Joined(number); }
    std::string operator()(float number) const { return Joined(number); }
    std::string operator()(Color c) const { return Joined(c.r, c.g, c.b, c.a); }
    template <class T>
    std::string operator()(glm::vec<2, T> v) const {
        return Joined(v.x, v.y);
    }
    template <class T>
    std::string operator()(glm::vec<3, T> v) const {
        return Joined(v.x, v.y, v.z);
    }
    std::string operator()(const Curve& curve) const {
        std::vector<std::string> keys;
        for (const CurveKey& key : curve.keys) keys.push_back(Joined(key.time, key.value, key.in, key.out));
        return Join(keys, ";");
    }
    std::string operator()(const Gradient& gradient) const {
        std::vector<std::string> colors, alphas;
        for (const auto& [time, color] : gradient.keys) {
            colors.push_back(Joined(time, color.r, color.g, color.b));
            alphas.push_back(Joined(time, color.a));
        }
        return colors.empty() ? "" : Join(colors, ";") + "|" + Join(alphas, ";");
    }
};

bool IsReference(Field type) { return type >= Field::Sprite && type <= Field::SettingsAsset; }
void WarnUnsupported(Field type) { LogWarning(Format("Unsupported field type: {0}", static_cast<int>(type))); }

}  // namespace

CustomValue CustomAssetElement::GetValue() const {
    const std::string& text = serializedData;
    if (IsReference(fieldType)) return AssetPath{referenceData};
    switch (fieldType) {
        case Field::String: return text;
        case Field::Int: return ParseNumber<int>(text).value_or(0);
        case Field::Float: return ParseNumber<float>(text).value_or(0);
        case Field::Bool: return text == "1" || SameInAnyCase(text, "true");
        case Field::Color: return std::bit_cast<Color>(Numbers<4>(text));
        case Field::Vector2: return Numbers<2>(text);
        case Field::Vector3: return Numbers<3>(text);
        case Field::Vector2Int: return Numbers<2, int>(text);
        case Field::Vector3Int: return Numbers<3, int>(text);
        case Field::AnimationCurve: return StringToAnimationCurve(text);
        case Field::Gradient: return StringToGradient(text);
        default: WarnUnsupported(fieldType); return {};
    }
}

void CustomAssetElement::SetValue(CustomAssetFieldType type, const CustomValue& value) {
    fieldType = type;
    const AssetPath* asset = std::get_if<AssetPath>(&value);
    if (type > Field::Gradient) WarnUnsupported(type);
    else if (IsReference(type)) referenceData = asset ? asset->path : "";
    else serializedData = std::visit(ToText(), value);
}

CustomAssetConfig& CustomAssetConfig::Instance() {
    static PerRun<Ref<CustomAssetConfig>> instance;
    if (!*instance) *instance = TheAssets().Load<CustomAssetConfig>("CustomAssetConfig");
    return **instance;
}

void CustomAssetConfig::SetValue(const std::string& key, const CustomValue& value) {
    if (CustomAssetElement* element = Find(key)) element->SetValue(element->fieldType, value);
}

CustomAssetElement* CustomAssetConfig::Find(const std::string& key) {
    const auto found = std::ranges::find(elements, key, &CustomAssetElement::key);
    return found == elements.end() ? nullptr : &*found;
}

Color BaseCustomer::GetColor() const { return CustomAssetConfig::Instance().GetValue<Color>(key, {0, 0, 0, 0}); }

template <class T>
Ref<T> BaseCustomer::GetAsset() const {
    const std::string path = CustomAssetConfig::Instance().GetValue<AssetPath>(key).path;
    return path.empty() ? nullptr : TheAssets().Load<T>(path);
}

void ActiveObjectCustomer::OnCreated() { _targetObject->SetActive(CustomAssetConfig::Instance().GetValue<bool>(key)); }
void AssetImageColorCustomer::OnCreated() {
    if (_image) _image->color = GetColor();
}
void AssetImageSpriteCustomer::OnCreated() { _image->sprite = GetAsset<Sprite>(); }
void AssetMultipleImageColorCustomer::OnCreated() {
    for (const Ref<Image>& image : _images) image->color = GetColor();
}
void AssetRawImageColorCustomer::OnCreated() { _rawImage->color = GetColor(); }
void AssetRawImageTextureCustomer::OnCreated() { _rawImage->texture = GetAsset<Texture>(); }
void AssetSpriteRendererColorCustomer::OnCreated() { _spriteRenderer->color = GetColor(); }

}  // namespace game::spinoff
