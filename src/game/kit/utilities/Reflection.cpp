/*
 * Finds members of a component by name through the engine's type descriptions, and reads, writes
 * or calls them. A path is split at its dots, and Reach goes down one step at a time, through
 * records and list items, until no step is left. Then it hands the type and address of the value
 * to a callback, where ValueOf or Assign moves it to or from an Argument. A path that leads
 * nowhere makes Reach answer false, which GetField and SetField turn into a warning.
 */
#include "game/kit/utilities/Reflection.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/base/text/Text.h"
#include "engine/scene/Entity.h"

namespace game {
namespace {

using engine::Argument;
using engine::Type;
using engine::TypeKind;
using Use = engine::FunctionRef<void(const Type& type, void* value)>;
// Whether the members on the way are entered by Member::Read or by Member::Change.
enum class Access : bool { Read, Change };

// Declared ahead because it and ReachItem call each other. It answers true when `use` has been
// called.
bool Reach(const Type& type, void* at, std::span<const std::string> steps, Access access, Use use);

// "data[2]" of a list
bool ReachItem(const Type& type, void* list, std::span<const std::string> steps, Access access, Use use) {
    std::size_t index = 0;
    // In a list of 3, data[2] is found and data[3] is not. A type without list access ends the
    // search as well.
    if (!type.list || std::sscanf(steps[0].c_str(), "data[%zu]", &index) != 1 || index >= type.list->size(list)) {
        return false;
    }
    const Type& element = type.element();
    auto* first = static_cast<char*>(const_cast<void*>(type.list->data(list)));
    // Items lie side by side, so item 2 of 12-byte records begins 24 bytes in. The rest of the
    // path goes on inside the item.
    return Reach(element, first + index * element.size, steps.subspan(1), access, use);
}

bool Reach(const Type& type, void* at, std::span<const std::string> steps, Access access, Use use) {
    if (steps.empty()) return use(type, at), true;
    // ReachItem reads the step behind "Array", so there must be one; as the last step the word is
    // looked up like any member's name.
    if (steps[0] == "Array" && steps.size() > 1) return ReachItem(type, at, steps.subspan(1), access, use);
    const engine::Member* member = type.Field(steps[0]);
    if (!member) return false;
    bool reached = false;
    // The member hands its value to a callback, so the result comes out through `reached`, which
    // stays false if the callback is not run.
    const auto go = [&](void* value) { reached = Reach(member->type(), value, steps.subspan(1), access, use); };
    // A change goes through Change at each member on the way, not only at the last. For reading,
    // the const is cast away just to share `go`; the callbacks passed with Access::Read write
    // nothing.
    if (access == Access::Change) member->Change(at, go);
    else member->Read(at, [&](const void* value) { go(const_cast<void*>(value)); });
    return reached;
}

bool Reach(const engine::Component& component, std::string_view path, Access access, Use use) {
    // Reach needs the start of the whole object, not of its Component part, and the dynamic cast
    // finds it.
    auto* object = dynamic_cast<void*>(const_cast<engine::Component*>(&component));
    return Reach(component.GetType(), object, engine::Split(path, "."), access, use);
}

// An enum is read as its number. A record or a list gives an empty Argument, and GetField does not
// warn then, since the path was found.
Argument ValueOf(const Type& type, const void* at) {
    switch (type.kind) {
        case TypeKind::Int:
        case TypeKind::Enum: return type.ReadInt(at);
        case TypeKind::Bool: return *static_cast<const bool*>(at);
        case TypeKind::Float:
            // Both widths share one kind, and only the size tells them apart.
            return type.size == sizeof(float) ? Argument(*static_cast<const float*>(at))
                                              : Argument(*static_cast<const double*>(at));
        case TypeKind::Text: return *static_cast<const std::string*>(at);
        default: return {};
    }
}

// Throws for kinds that are no plain value, where ValueOf gives an empty Argument.
void Assign(const Type& type, void* at, const Argument& value) {
    switch (type.kind) {
        case TypeKind::Enum: return type.WriteInt(at, engine::EnumNumber(type, value));
        case TypeKind::Int: return type.WriteInt(at, value.Int());
        case TypeKind::Bool: *static_cast<bool*>(at) = value.Bool(); return;
        case TypeKind::Text: *static_cast<std::string*>(at) = value.Text(); return;
        case TypeKind::Float:
            if (type.size == sizeof(float)) *static_cast<float*>(at) = static_cast<float>(value.Float());
            else *static_cast<double*>(at) = value.Float();
            return;
        default: throw std::invalid_argument(std::string(type.name) + " is no plain value");
    }
}

void WarnMissing(const char* what, const engine::Component& component, std::string_view name) {
    engine::LogWarning(fmt::format("{} Error : <{}> does not contain <{}>", what, component.GetType().name, name));
}

}  // namespace

bool Reflection::HasField(const engine::Component& component, std::string_view path) {
    return Reach(component, path, Access::Read, [](const Type&, void*) {});
}
bool Reflection::HasMethod(const engine::Component& component, std::string_view name) {
    return component.GetType().Method(name) != nullptr;
}

Argument Reflection::GetField(const engine::Component& component, std::string_view path) {
    Argument value;
    if (!Reach(component, path, Access::Read, [&](const Type& type, void* at) { value = ValueOf(type, at); })) {
        WarnMissing("GetField", component, path);
    }
    return value;
}
void Reflection::SetField(engine::Component& component, std::string_view path, const Argument& value) {
    if (!Reach(component, path, Access::Change, [&](const Type& type, void* at) { Assign(type, at, value); })) {
        WarnMissing("SetField", component, path);
    }
}

Argument Reflection::Invoke(engine::Component& component, std::string_view method,
                            std::initializer_list<Argument> values) {
    const engine::Member* found = component.GetType().Method(method);
    // A wrong number of values gets the same warning as a missing method, and nothing is called.
    if (!found || found->arguments != values.size()) {
        WarnMissing("Invoke", component, method);
        return {};
    }
    return found->Call(dynamic_cast<void*>(&component), {values.begin(), values.size()});
}

}  // namespace game
