#pragma once
#include "engine/base/Prelude.h"

namespace engine {

// A value passed to a method that is called by name, or put into a text.
struct Argument {
    enum class Is : std::uint8_t { None, Int, Float, Bool, Text };
    Argument() = default;
    template <class T>
        requires(std::is_integral_v<T> && !std::is_same_v<T, bool>)
    Argument(T v) : is(Is::Int), whole(static_cast<std::int64_t>(v)) {}
    Argument(double v) : is(Is::Float), real(v) {}
    Argument(float v) : is(Is::Float), isSingle(true), real(v) {}
    Argument(bool v) : is(Is::Bool), whole(v) {}
    Argument(std::string v) : is(Is::Text), text(std::move(v)) {}
    Argument(std::string_view v) : is(Is::Text), text(v) {}
    Argument(const char* v) : is(Is::Text), text(v) {}

    // Converts where the text or number allows it, otherwise throws.
    std::int64_t Int() const;
    double Float() const;
    bool Bool() const;
    std::string Text() const;

    Is is = Is::None;
    bool isSingle = false;  // of a float, which has fewer digits to show
    std::int64_t whole = 0;
    double real = 0;
    std::string text;
};

}  // namespace engine
