#include "game/ui/states/VSValue.h"

#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/scene/Entity.h"
#include "engine/scene/reading/Calls.h"
#include "game/kit/logging/LogV2.h"

namespace game {
namespace {

using engine::TypeKind;
constexpr const char* kActive = "active";

bool IsSprite(const engine::Type& type) { return &type == &engine::TypeFor<engine::Ref<engine::Sprite>>::Get(); }
bool IsWhole(const engine::Type& type) { return type.kind == TypeKind::Int || type.kind == TypeKind::Enum; }
bool IsMixed(const engine::Type& type) {
    if (type.kind != TypeKind::Record) return type.kind == TypeKind::Int || type.kind == TypeKind::Float;
    const auto isFloat = [](const engine::Member& m) {
        return m.IsField() && &m.type() == &engine::TypeFor<float>::Get();
    };
    return type.fields.size() <= 4 && std::ranges::all_of(type.fields, isFloat);
}
bool CanSet(const engine::Type& type) {
    return IsSprite(type) || IsMixed(type) || type.kind == TypeKind::Text || type.kind == TypeKind::Bool ||
           type.kind == TypeKind::Enum;
}

// Numbers, lists and truths stand as they are; names of colours and of enumerations are texts.
std::string AsJson(const std::string& text) {
    const bool isPlain = text == "true" || text == "false" || text.find_first_of("-0123456789[{") == 0;
    return isPlain ? text : '"' + text + '"';
}

}  // namespace

bool VSValue::Resolve() {
    if (std::exchange(isResolved_, true)) return type_ && target;
    if (!target) return false;
    std::vector<std::string> names = engine::Split(property, ".");
    if (property == kActive) {
        type_ = &engine::TypeFor<bool>::Get();
        return true;
    }
    engine::Component* named = names.size() > 1 ? engine::FindComponent(*target, names[0]) : nullptr;
    if (named) names.erase(names.begin());
    member_ = named ? named->GetType().Field(names[0]) : engine::TypeOf<engine::Entity>().Field(names[0]);
    owner_ = named;
    for (engine::Component* component : target->Components()) {
        if (member_ || named) break;
        member_ = component->GetType().Field(names[0]);
        owner_ = component;
    }
    const engine::Type* type = member_ ? &member_->type() : nullptr;
    for (std::size_t i = 1; type && i < names.size(); ++i) {
        const engine::Member* part = type->kind == TypeKind::Record ? type->Field(names[i]) : nullptr;
        type = part && !part->property ? &part->type() : nullptr;
        if (type) inside_ += part->offset;
    }
    if (type && CanSet(*type)) type_ = type;
    else LogV2::LogWarning("Property not implemented : " + property + " of " + target->name);
    return type_ != nullptr;
}

const std::string& VSValue::TextOf(int state) const {
    const auto place = static_cast<std::size_t>(state);
    return place < stateValues.size() ? stateValues[place] : defaultValue;
}
engine::Vec4 VSValue::NumbersOf(int state) const {
    const std::string& text = TextOf(state);
    engine::Vec4 numbers(0);
    if (text.empty()) return numbers;
    if (type_->kind == TypeKind::Record) {
        engine::ReadJson(*type_, &numbers, AsJson(text));
    } else if (type_->kind == TypeKind::Enum && type_->Number(text)) {
        numbers.x = static_cast<float>(*type_->Number(text));
    } else {
        numbers.x = text == "true" ? 1.0f : std::strtof(text.c_str(), nullptr);
    }
    return numbers;
}

void VSValue::SetState(int state) {
    if (!Resolve()) return;
    if (type_->kind == TypeKind::Text || IsSprite(*type_)) SetText(state);
    else SetNumbers(NumbersOf(state));
}

void VSValue::SetValueAmount(const std::vector<float>& weights) {
    if (!Resolve()) return;
    if (!IsMixed(*type_)) { return SetState(static_cast<int>(std::ranges::max_element(weights) - weights.begin())); }
    engine::Vec4 total(0);
    for (std::size_t i = 0; i < weights.size(); ++i) {
        const engine::Vec4 part = weights[i] == 0 ? engine::Vec4(0) : NumbersOf(static_cast<int>(i)) * weights[i];
        total += IsWhole(*type_) ? glm::trunc(part) : part;
    }
    SetNumbers(total);
}

void VSValue::SetText(int state) {
    void* self = owner_ ? dynamic_cast<void*>(owner_.Get()) : target.Get();
    member_->Change(self, [&](void* value) {
        void* at = static_cast<char*>(value) + inside_;
        if (!IsSprite(*type_)) {
            *static_cast<std::string*>(at) = TextOf(state);
            return;
        }
        const auto place = static_cast<std::size_t>(state);
        *static_cast<engine::Ref<engine::Sprite>*>(at) = place < stateRefs.size() ? stateRefs[place] : defaultRef;
    });
}
void VSValue::SetNumbers(engine::Vec4 numbers) {
    if (!member_) return target->SetActive(numbers.x != 0);
    if (member_ && !owner_ && !target) return;
    void* self = owner_ ? dynamic_cast<void*>(owner_.Get()) : target.Get();
    member_->Change(self, [&](void* value) {
        void* at = static_cast<char*>(value) + inside_;
        if (type_->kind == TypeKind::Record) std::memcpy(at, &numbers, type_->size);
        else if (type_->kind == TypeKind::Bool) *static_cast<bool*>(at) = numbers.x != 0;
        else if (IsWhole(*type_)) type_->WriteInt(at, static_cast<std::int64_t>(numbers.x));
        else if (type_->size == sizeof(float)) *static_cast<float*>(at) = numbers.x;
        else *static_cast<double*>(at) = numbers.x;
    });
}

}  // namespace game
