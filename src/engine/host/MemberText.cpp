#include "engine/host/MemberText.h"

#include <cmath>

#include "engine/base/json/Json.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Asset.h"
#include "engine/scene/World.h"
#include "engine/scene/reading/Calls.h"

namespace engine {
namespace {

std::string NameOfTarget(const Type& type, const RawRef& ref) {
    if (!ref.Alive()) return "none";
    if (type.target == NameOf<Sprite>()) return static_cast<Sprite*>(ref.target)->name;
    if (type.target == NameOf<Texture>()) return static_cast<Texture*>(ref.target)->name;
    if (type.target == NameOf<Entity>()) return static_cast<Entity*>(ref.target)->name;
    const Type* target = FindType(type.target);
    if (target && target->Is(TypeOf<Component>())) return static_cast<Component*>(ref.target)->Owner().name;
    if (target && target->Is(TypeOf<Asset>())) return static_cast<Asset*>(ref.target)->Path();
    return "something";
}

std::string ValueText(const Type& type, const void* value) {
    if (type.kind == TypeKind::Ref) return NameOfTarget(type, *static_cast<const RawRef*>(value));
    if (type.kind == TypeKind::Enum) {
        const char* name = type.Name(type.ReadInt(value));
        return name ? name : std::to_string(type.ReadInt(value));
    }
    std::string text = WriteJson(type, value);
    if (text.size() > 1 && text.front() == '"') text = text.substr(1, text.size() - 2);
    return text;
}

}  // namespace

std::string MemberText(std::string_view object, std::string_view member) {
    Entity* entity = TheWorld().Find(object);
    if (!entity) throw std::invalid_argument("there is no such object");
    const Type* type = &TypeOf<Entity>();
    const void* owner = entity;
    std::vector<std::string> names = Split(member, ".");
    if (Component* component = names.size() > 1 ? FindComponent(*entity, names[0]) : nullptr) {
        type = &component->GetType();
        owner = dynamic_cast<void*>(component);
        names.erase(names.begin());
    }
    std::size_t hint = 0;
    const Member* found = type->FieldByKey(names[0], hint);
    if (!found) throw std::invalid_argument("there is no " + names[0]);
    std::string text;
    found->Read(owner, [&](const void* value) {
        const Type* part = &found->type();
        for (const std::string& name : std::span(names).subspan(1)) {
            const Member* next = part->kind == TypeKind::Record ? part->Field(name) : nullptr;
            if (!next || next->property) throw std::invalid_argument("there is no " + name + " in it");
            value = static_cast<const char*>(value) + next->offset;
            part = &next->type();
        }
        text = ValueText(*part, value);
    });
    return text;
}

bool SameValue(const std::string& a, const std::string& b) {
    if (a == b) return true;
    const auto x = ParseNumber<double>(a), y = ParseNumber<double>(b);
    return x && y && std::abs(*x - *y) <= 0.001 * std::max(1.0, std::abs(*y));
}

}  // namespace engine
