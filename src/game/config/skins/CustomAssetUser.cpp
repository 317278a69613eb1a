#include "game/config/skins/CustomAssetUser.h"

#include "engine/scene/Assets.h"

namespace game {

using namespace engine;

namespace {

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

void CustomAssetUser::OnCreated() {
    if (_initializeTiming == CustomAssetInitializeTiming::WhenCreated) InitializeCustomAsset();
}

void CustomAssetUser::OnFirstFrame() {
    if (_initializeTiming == CustomAssetInitializeTiming::WhenStarted) InitializeCustomAsset();
}

void CustomAssetUser::InitializeCustomAsset() {
    const CustomAssetConfig* config = CustomAssetInit::SceneConfig();
    if (!config) return LogError(GetElementPath(Owner()) + ": its scene has no CustomAssetInit with a configuration");
    if (!config->IsEnabled) return;
    if (!IsEventOnly) {
        for (const OverrideProperty& one : _overrideProperties) ApplyOverrideProperty(one, config);
    }
    PerformAction();
}

void CustomAssetUser::PerformAction() {
    if (CustomAssetInit::SceneConfig() && CustomAssetInit::SceneConfig()->Find(_eventCustomAssetKey))
        _onCustomAssetLoaded();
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

}  // namespace game
