#pragma once
#include "engine/base/Type.h"

namespace game {

// Tells types apart at run time, also those that are only declared; points at the type's name.
using TypeId = const std::string_view*;

template <class T>
inline constexpr std::string_view kTypeName = engine::NameOf<T>();

template <class T>
constexpr TypeId TypeIdOf() {
    return &kTypeName<std::remove_cv_t<T>>;
}
std::string_view SimpleName(TypeId type);  // without namespaces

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
