#include "game/ui/states/VSValue.h"

#include "engine/base/json/Json.h"
#include "engine/base/text/Text.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Entity.h"
#include "engine/scene/reading/Bases.h"
#include "engine/scene/reading/Calls.h"
#include "game/kit/logging/LogV2.h"

namespace game {
namespace {

using engine::TypeKind;
constexpr std::string_view kActive = "active";
constexpr std::string_view M_COLOR_RGBA = "m_Color.rgba";  // its values are RRGGBBAA

// Other names that data may use for a member.
constexpr std::pair<std::string_view, std::string_view> PROPERTIES_CHANGED_NAME[] = {
    {"m_IsActive", kActive},
    {M_COLOR_RGBA, "color"},
    {"m_BackGroundColor", "Camera.background"},
    {"orthographic size", "Camera.orthographicSize"},
    {"m_NormalizedViewPortRect", "Camera.viewport"},
    {"m_Bits", "Camera.cullingMask"},
    {"m_FontData.m_FontStyle", "Label.style"},
    {"m_FontData.m_FontSize", "Label.size"},
    {"m_FontData.m_LineSpacing", "Label.lineSpacing"},
    {"m_FontData.m_Alignment", "Label.align"},
    {"m_FontData.m_RichText", "Label.markup"},
};

std::string PlainName(std::string_view name) {
    for (const auto& [saved, member] : PROPERTIES_CHANGED_NAME) {
        if (name == saved) return std::string(member);
    }
    if (name.size() < 3 || !name.starts_with("m_")) return std::string(name);
    return engine::ToLower(name.substr(2, 1)).append(name.substr(3));
}

bool IsAsset(const engine::Type& type) { return type.kind == TypeKind::Ref && engine::Assets::IsKind(type.target); }
bool IsWhole(const engine::Type& type) { return type.kind == TypeKind::Int || type.kind == TypeKind::Enum; }
bool IsMixed(const engine::Type& type) {
    if (type.kind != TypeKind::Record) return type.kind == TypeKind::Int || type.kind == TypeKind::Float;
    const auto isFloat = [](const engine::Member& m) {
        return m.IsField() && &m.type() == &engine::TypeFor<float>::Get();
    };
    return type.size <= sizeof(engine::Vec4) && std::ranges::all_of(type.fields, isFloat);
}
bool CanSet(const engine::Type& type) {
    return IsAsset(type) || IsMixed(type) || type.kind == TypeKind::Text || type.kind == TypeKind::Bool ||
           type.kind == TypeKind::Enum;
}

// Numbers and lists stand as they are; names of colours are texts.
std::string AsJson(const std::string& text) {
    return text.find_first_of("-0123456789[{") == 0 ? text : '"' + text + '"';
}

}  // namespace

bool VSValue::Resolve() {
    if (type == VSPropertyType::Ignore || !target) return false;
    if (type_) return !owner_ || *owner_;
    if (!FindMember()) {
        LogV2::LogWarning("Property not implemented : " + property + " of " + target->name);
        type = VSPropertyType::Ignore;
        return false;
    }
    for (const std::string& text : IsAsset(*type_) ? stateRefs : stateValues) values_.push_back(Read(text));
    values_.push_back(Read(IsAsset(*type_) ? defaultRef : defaultValue));
    return true;
}

bool VSValue::FindMember() {
    const std::string name = PlainName(property);
    if (name == kActive) {
        type_ = &engine::TypeFor<bool>::Get();
        return true;
    }
    std::vector<std::string> names = engine::Split(name, ".");
    engine::Component* named = names.size() > 1 ? engine::FindComponent(*target, names[0]) : nullptr;
    if (named) names.erase(names.begin());
    else member_ = engine::TypeOf<engine::Entity>().Field(names[0]);
    for (engine::Component* component : target->Components()) {
        if (member_ || (named && component != named)) continue;
        member_ = component->GetType().Field(names[0]);
        owner_ = component;
    }
    const engine::Type* found = member_ ? &member_->type() : nullptr;
    for (std::size_t i = 1; found && i < names.size(); ++i) {
        const engine::Member* part = found->kind == TypeKind::Record ? found->Field(names[i]) : nullptr;
        found = part && !part->property ? &part->type() : nullptr;
        if (found) inside_ += part->offset;
    }
    if (found && CanSet(*found)) type_ = found;
    return type_ != nullptr;
}

VSValue::Value VSValue::Read(const std::string& text) const {
    Value value{.text = text, .numbers = engine::Vec4(0), .asset = {}};
    if (text.empty() || type_->kind == TypeKind::Text) return value;
    if (IsAsset(*type_)) {
        value.asset = engine::TheAssets().Keep(type_->target, text);
    } else if (type_->kind == TypeKind::Record) {
        const std::string json = AsJson(property == M_COLOR_RGBA ? "#" + text : text);
        if (!engine::ReadJson(*type_, &*value.numbers, json).empty()) value.numbers.reset();
    } else if (type_->kind == TypeKind::Enum && type_->Number(text)) {
        value.numbers->x = static_cast<float>(*type_->Number(text));
    } else {
        value.numbers->x = text == "true" ? 1.0f : std::strtof(text.c_str(), nullptr);
    }
    return value;
}

void VSValue::Set(int from, int to, float amount, int unmixed) {
    if (!Resolve()) return;
    const Value& value = ValueOf(unmixed);
    std::optional<engine::Vec4> numbers = value.numbers;
    if (const auto &a = ValueOf(from).numbers, &b = ValueOf(to).numbers; from != to && a && b && IsMixed(*type_)) {
        const engine::Vec4 old = *a * (1 - amount), fresh = *b * amount;
        numbers = IsWhole(*type_) ? glm::trunc(old) + glm::trunc(fresh) : old + fresh;
    }
    if (!numbers) return;
    if (!member_) return target->SetActive(numbers->x != 0);
    void* self = owner_ ? dynamic_cast<void*>(owner_->Get()) : target.Get();
    member_->Change(self, [&](void* whole) { Write(static_cast<char*>(whole) + inside_, value, *numbers); });
}

void VSValue::Write(void* at, const Value& value, engine::Vec4 numbers) const {
    if (IsAsset(*type_)) {
        engine::Object* asset = value.asset.get();
        *static_cast<engine::RawRef*>(at) =
            asset ? engine::RawRef{engine::FindBase(*asset, type_->target), asset->Slot(), asset->Life()}
                  : engine::RawRef();
    } else if (type_->kind == TypeKind::Text) *static_cast<std::string*>(at) = value.text;
    else if (type_->kind == TypeKind::Record) std::memcpy(at, &numbers, type_->size);
    else if (type_->kind == TypeKind::Bool) *static_cast<bool*>(at) = numbers.x != 0;
    else if (IsWhole(*type_)) type_->WriteInt(at, static_cast<std::int64_t>(numbers.x));
    else if (type_->size == sizeof(float)) *static_cast<float*>(at) = numbers.x;
    else *static_cast<double*>(at) = numbers.x;
}

}  // namespace game
