/*
 * Writes problems out as text and describes JSON trees, held directly or through a shared pointer,
 * to the type system. Each description is built on the first call, and later calls return the same
 * object.
 */
#include "engine/base/json/Json.h"

#include <nlohmann/json.hpp>

namespace engine {

std::string ToText(const Problems& problems) {
    std::string text;
    for (const Problem& p : problems) {
        if (!text.empty()) text += '\n';
        if (!p.place.empty()) text += p.place + ' ';
        text += p.what;
    }
    return text;
}

const Type& TypeFor<Json>::Get() {
    // The tree is its own holder: getting and making both give the same address, and emptying
    // stores a JSON null.
    static constexpr HolderAccess access{
        [](void* json) { return json; }, [](void* json) { return json; },
        [](void* json) { *static_cast<Json*>(json) = nullptr; },
        [](void* to, const void* from) { *static_cast<Json*>(to) = *static_cast<const Json*>(from); },
        [](const void* json) { return Held{&typeid(Json), json}; }};
    static const Type type = [] {
        Type t = DescribeHolder(TypeKind::Json, sizeof(Json), &TypeFor<Json>::Get, access);
        t.name = t.fullName = "json";
        t.info = &typeid(Json);
        return t;
    }();
    return type;
}

const Type& TypeFor<std::shared_ptr<Json>>::Get() {
    using Holder = std::shared_ptr<Json>;
    // Making puts a new tree in the pointer, so others who share the old one keep it. Copying
    // shares the tree and does not duplicate it.
    static constexpr HolderAccess access{
        [](void* h) -> void* { return static_cast<Holder*>(h)->get(); },
        [](void* h) -> void* { return (*static_cast<Holder*>(h) = std::make_shared<Json>()).get(); },
        [](void* h) { static_cast<Holder*>(h)->reset(); },
        [](void* to, const void* from) { *static_cast<Holder*>(to) = *static_cast<const Holder*>(from); },
        [](const void* h) { return Held{&typeid(Json), static_cast<const Holder*>(h)->get()}; }};
    static const Type type = DescribeHolder(TypeKind::Shared, sizeof(Holder), &TypeFor<Json>::Get, access);
    return type;
}

}  // namespace engine
