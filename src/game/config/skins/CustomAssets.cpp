#include "game/config/skins/CustomAssets.h"

#include "engine/scene/Assets.h"
#include "engine/ui/RectBox.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ThemeFeatures.h"
#include "game/kit/Singleton.h"

namespace game {
namespace {

using namespace engine;

const CustomAssetConfig* SceneConfig() { return CustomAssetInit::Instance().CustomAssetConfig.Get(); }

template <class T>
void Write(Component& target, const Member& member, const std::optional<T>& value) {
    if (!value) return;
    member.Change(dynamic_cast<void*>(&target), [&](void* at) {
        if (&member.type() == &TypeOf<T>()) *static_cast<T*>(at) = *value;
        else if (&member.type() == &TypeOf<std::optional<T>>()) *static_cast<std::optional<T>*>(at) = value;
    });
}

void WriteAsset(Component& target, const Member& member, const std::optional<std::string>& path) {
    if (!path || member.type().kind != TypeKind::Ref || !Assets::IsKind(member.type().target)) return;
    const std::shared_ptr<Object> asset = TheAssets().Keep(member.type().target, *path);
    if (!asset) return;
    target.Owner().KeepAlive(asset);
    member.Change(dynamic_cast<void*>(&target), [&](void* at) {
        *static_cast<RawRef*>(at) = {dynamic_cast<void*>(asset.get()), asset->Slot(), asset->Life()};
    });
}

}  // namespace

engine::Table<engine::EnumName> NamesOf(CustomAssetKey) {
#define CUSTOM_ASSET_KEY(name, number) {#name, number},
    static constexpr EnumName names[] = {CUSTOM_ASSET_KEYS(CUSTOM_ASSET_KEY)};
#undef CUSTOM_ASSET_KEY
    return {names, std::size(names)};
}

const CustomAssetSo* CustomAssetConfig::GetCustomAssetSo() const {
    const auto [isEnabled, version] = Singleton::FeatureConfig().CustomAssetVersion.FetchConfigs();
    return (isEnabled && !version.UseNewCustomAsset ? OldCustomAssetSo : DefaultCustomAssetSo).Get();
}

const CustomAssetValue* CustomAssetConfig::Find(CustomAssetKey key) const {
    const CustomAssetSo* set = GetCustomAssetSo();
    return set && set->CustomAssetDictionary.contains(key) ? &set->CustomAssetDictionary.at(key) : nullptr;
}

void CustomAssetUser::OnCreated() {
    if (_initializeTiming == CustomAssetInitializeTiming::WhenCreated) InitializeCustomAsset();
}

void CustomAssetUser::OnFirstFrame() {
    if (_initializeTiming == CustomAssetInitializeTiming::WhenStarted) InitializeCustomAsset();
}

void CustomAssetUser::InitializeCustomAsset() {
    const CustomAssetConfig* config = SceneConfig();
    if (!config) return LogError(GetElementPath(Owner()) + ": its scene has no CustomAssetInit with a configuration");
    if (!config->IsEnabled) return;
    if (!IsEventOnly) {
        for (const OverrideProperty& one : _overrideProperties) ApplyOverrideProperty(one, config);
    }
    PerformAction();
}

void CustomAssetUser::PerformAction() {
    if (SceneConfig() && SceneConfig()->Find(_eventCustomAssetKey)) _onCustomAssetLoaded();
}

void CustomAssetUser::ApplyOverrideProperty(const OverrideProperty& overrideProperty,
                                            const CustomAssetConfig* customAssetConfig) {
    const auto& [key, target, name, kind] = overrideProperty;
    const CustomAssetValue* value = customAssetConfig ? customAssetConfig->Find(key) : nullptr;
    const Member* member = value && target ? target->GetType().Field(name) : nullptr;
    if (!member) return;
    switch (kind) {
        case CustomValueType::EngineObject: return WriteAsset(*target, *member, value->EngineObject);
        case CustomValueType::Color: return Write(*target, *member, value->Color);
        case CustomValueType::Int: return Write(*target, *member, value->Int);
        case CustomValueType::Float: return Write(*target, *member, value->Float);
        case CustomValueType::String: return Write(*target, *member, value->String);
        case CustomValueType::Bool: return Write(*target, *member, value->Bool);
        case CustomValueType::Vector2: return Write(*target, *member, value->Vector2);
        case CustomValueType::Vector3: return Write(*target, *member, value->Vector3);
        case CustomValueType::None: return;
    }
}

std::string CustomAssetUser::GetElementPath(const Entity& object) {
    return (object.Parent() ? GetElementPath(*object.Parent()) : "") + "/" + object.name;
}

void CustomAssetRectTransform::OnCreated() {
    if (!_targetTransform) _targetTransform = RectBox::Of(Owner());
    for (const OverrideProperty& one : _overridePropertyList) {
        ApplyOverrideProperty(one, SceneConfig());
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
