#pragma once
#include "engine/base/types/Type.h"

namespace game {

// Tells types apart at run time, also those that are only declared.
struct TypeId {
    constexpr TypeId() = default;
    explicit constexpr TypeId(std::string_view fullName) : name(fullName), hash(14695981039346656037u) {
        for (const char c : fullName) hash = (hash ^ static_cast<unsigned char>(c)) * 1099511628211u;
    }
    explicit operator bool() const { return !name.empty(); }
    std::string_view SimpleName() const;  // without namespaces
    friend bool operator==(TypeId a, TypeId b) { return a.hash == b.hash && a.name == b.name; }

    std::string_view name;
    std::uint64_t hash = 0;
};

template <class T>
constexpr TypeId TypeIdOf() {
    constexpr TypeId id(engine::NameOf<std::remove_cv_t<T>>());
    return id;
}

// Tells several registrations of one type apart: made of one or two enumeration values.
struct Key {
    Key() = default;
    template <class A>
        requires std::is_enum_v<A>
    constexpr Key(A a) : kinds{TypeIdOf<A>()}, values{static_cast<std::int64_t>(a)} {}
    template <class A, class B>
        requires(std::is_enum_v<A> && std::is_enum_v<B>)
    constexpr Key(A a, B b)
        : kinds{TypeIdOf<A>(), TypeIdOf<B>()}, values{static_cast<std::int64_t>(a), static_cast<std::int64_t>(b)} {}
    friend bool operator==(const Key&, const Key&) = default;

    std::array<TypeId, 2> kinds{};
    std::array<std::int64_t, 2> values{};
};

}  // namespace game

template <>
struct std::hash<game::TypeId> {
    std::size_t operator()(game::TypeId id) const noexcept { return id.hash; }
};
