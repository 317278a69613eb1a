/*
 * Converts an Argument to what the caller asks for, going by the kind it holds; None falls through
 * to `whole` and so counts as 0 or false.
 */
#include "engine/base/types/Argument.h"

#include "engine/base/text/Format.h"

namespace engine {

std::int64_t Argument::Int() const {
    // Cuts the fraction off: -2.7 gives -2.
    if (is == Is::Float) return static_cast<std::int64_t>(real);
    // Reads the number the text begins with, so "12 bars" gives 12.
    if (is == Is::Text) return std::stoll(text);
    return whole;
}
double Argument::Float() const {
    if (is == Is::Float) return real;
    if (is == Is::Text) return std::stod(text);
    return static_cast<double>(whole);
}
bool Argument::Bool() const {
    if (is == Is::Text) return text == "true" || text == "True";
    return is == Is::Float ? real != 0 : whole != 0;
}
std::string Argument::Text() const {
    if (is == Is::Text) return text;
    if (is == Is::Bool) return whole ? "true" : "false";
    return FormatNumber(*this);
}

}  // namespace engine
