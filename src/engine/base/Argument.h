#pragma once
#include "engine/base/Prelude.h"

namespace engine {

// A value passed to a method that is called by name.
struct Argument {
    enum class Is : std::uint8_t { None, Int, Float, Bool, Text };
    Argument() = default;
    Argument(int v) : is(Is::Int), whole(v) {}
    Argument(std::int64_t v) : is(Is::Int), whole(v) {}
    Argument(double v) : is(Is::Float), real(v) {}
    Argument(float v) : is(Is::Float), real(v) {}
    Argument(bool v) : is(Is::Bool), whole(v) {}
    Argument(std::string v) : is(Is::Text), text(std::move(v)) {}
    Argument(const char* v) : is(Is::Text), text(v) {}

    // Converts where the text or number allows it, otherwise throws.
    std::int64_t Int() const;
    double Float() const;
    bool Bool() const;
    std::string Text() const;

    Is is = Is::None;
    std::int64_t whole = 0;
    double real = 0;
    std::string text;
};

}  // namespace engine
