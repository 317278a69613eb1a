/*
 * Goes through the described fields of a component and logs an error for each reference that has
 * nothing alive behind it.
 */
#include "game/kit/utilities/NullRefChecker.h"

#include "engine/base/text/Format.h"
#include "engine/scene/Component.h"

namespace game {

void NullRefChecker::Validate(const engine::Component& instance, std::initializer_list<std::string_view> optional) {
    const engine::Type& type = instance.GetType();
    for (const engine::Member& field : type.fields) {
        // Only fields that are references themselves are looked at; those inside a list or a
        // record are passed over.
        if (field.type().kind != engine::TypeKind::Ref || std::ranges::count(optional, field.name)) continue;
        // The cast finds the start of the whole object, whichever base the reference is to.
        field.Read(dynamic_cast<const void*>(&instance), [&](const void* value) {
            if (static_cast<const engine::RawRef*>(value)->Alive()) return;
            engine::LogError(engine::Format("Missing assignment for field: {0} in component: {1} on object: {2}",
                                            field.name, type.name, instance.Owner().name));
        });
    }
}

}  // namespace game
