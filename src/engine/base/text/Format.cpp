#include "engine/base/text/Format.h"

#include <charconv>

#include "engine/base/PerRun.h"
#include "engine/base/text/NumberMarks.h"
#include "engine/base/text/Text.h"

namespace engine {
namespace {

PerRun<NumberMarks> marks;

// A number as its decimal digits: 0.digits times ten to the power of `point`.
class Decimal {
public:
    explicit Decimal(const Argument& from) {
        char text[40];
        std::to_chars_result end{};
        const auto format = std::chars_format::scientific;
        if (from.is != Argument::Is::Float) end = std::to_chars(text, text + sizeof text, from.Int());
        else if (from.isSingle) end = std::to_chars(text, text + sizeof text, static_cast<float>(from.real), format);
        else end = std::to_chars(text, text + sizeof text, from.real, format);
        std::string_view all(text, static_cast<std::size_t>(end.ptr - text));
        if (all.starts_with('-')) {
            negative = true;
            all.remove_prefix(1);
        }
        const std::size_t e = all.find('e');
        for (char c : all.substr(0, e)) {
            if (c != '.') digits += c;
        }
        point = static_cast<int>(digits.size());
        if (e != all.npos) point = 1 + std::atoi(std::string(all.substr(e + 1)).c_str());
        Tidy();
    }

    void Round(int decimals) {
        const int kept = point + decimals;
        if (kept >= static_cast<int>(digits.size())) return;
        const bool isUp = kept >= 0 && digits[static_cast<std::size_t>(kept)] >= '5';
        digits.resize(static_cast<std::size_t>(std::max(kept, 0)));
        if (isUp) {
            std::size_t i = digits.size();
            while (i > 0 && digits[i - 1] == '9') digits[--i] = '0';
            if (i > 0) {
                ++digits[i - 1];
            } else {
                digits.insert(0, 1, '1');
                ++point;
            }
        }
        Tidy();
    }

    std::string Write(int leastWhole, int leastDecimals, bool isGrouped) const {
        std::string text;
        for (int i = std::max(point, 0); i < leastWhole; ++i) text += '0';
        for (int i = 0; i < point; ++i) text += Digit(i);
        if (isGrouped) {
            for (int i = static_cast<int>(text.size()) - 3; i > 0; i -= 3)
                text.insert(static_cast<std::size_t>(i), 1, marks->thousands);
        }
        const int decimals = std::max(leastDecimals, static_cast<int>(digits.size()) - point);
        if (decimals > 0) text += isGrouped ? marks->decimals : '.';
        for (int i = 0; i < decimals; ++i) text += Digit(point + i);
        return text;
    }
    bool IsZero() const { return digits.empty(); }

    bool negative = false;
    std::string digits;
    int point = 0;

private:
    char Digit(int i) const {
        return i >= 0 && i < static_cast<int>(digits.size()) ? digits[static_cast<std::size_t>(i)] : '0';
    }
    void Tidy() {
        while (!digits.empty() && digits.back() == '0') digits.pop_back();
        if (digits.empty()) {
            negative = false;
            point = 0;
        }
    }
};

std::string Shortest(const Argument& number) {
    const Decimal decimal(number);
    const std::string sign = decimal.negative ? "-" : "";
    const int most = number.is != Argument::Is::Float ? 20 : number.isSingle ? 7 : 15;
    if (decimal.point <= most && decimal.point > -4) return sign + decimal.Write(1, 0, false);
    const int exponent = decimal.point - 1;
    std::string text = sign + decimal.digits.substr(0, 1);
    if (decimal.digits.size() > 1) text += "." + decimal.digits.substr(1);
    text += exponent < 0 ? "E-" : "E+";
    return text + (std::abs(exponent) < 10 ? "0" : "") + std::to_string(std::abs(exponent));
}

std::string Letter(const Argument& number, char letter, int digits) {
    Decimal decimal(number);
    const auto write = [&](int leastWhole, int decimals, bool isGrouped) {
        decimal.Round(decimals);
        return (decimal.negative ? "-" : "") + decimal.Write(leastWhole, decimals, isGrouped);
    };
    switch (letter) {
        case 'N': return write(1, digits < 0 ? 2 : digits, true);
        case 'F': return write(1, digits < 0 ? 2 : digits, false);
        case 'D': return write(std::max(digits, 1), 0, false);
        case 'P':
            decimal.point += decimal.IsZero() ? 0 : 2;
            return write(1, digits < 0 ? 2 : digits, true).append(marks->percent);
        case 'X': {
            char text[20];
            const bool isSmall = number.whole >= std::numeric_limits<std::int32_t>::min() && number.whole < 0;
            const auto bits = static_cast<std::uint64_t>(number.Int()) & (isSmall ? 0xFFFFFFFFu : ~std::uint64_t{0});
            std::snprintf(text, sizeof text, "%0*lX", std::max(digits, 1), bits);
            return text;
        }
        default: return Shortest(number);
    }
}

// Zeros always show a digit, # only one that matters; anything else stands before or behind the number as it is.
std::string Picture(const Argument& number, std::string_view form) {
    int leastWhole = 0, leastDecimals = 0, decimals = 0;
    bool isGrouped = false, isBehindPoint = false, isPercent = false;
    std::string before, behind;
    bool hasBegun = false;
    for (std::size_t i = 0; i < form.size(); ++i) {
        const char c = form[i];
        if (c == '0' || c == '#') {
            hasBegun = true;
            if (isBehindPoint) {
                ++decimals;
                if (c == '0') leastDecimals = decimals;
            } else if (c == '0' || leastWhole > 0) {
                ++leastWhole;
            }
        } else if (c == '.' && !isBehindPoint) {
            hasBegun = isBehindPoint = true;
        } else if (c == ',' && hasBegun) {
            isGrouped = true;
        } else {
            isPercent |= c == '%';
            if (c == '\\' && i + 1 < form.size()) ++i;
            (hasBegun ? behind : before) += form[i];
        }
    }
    Decimal decimal(number);
    if (isPercent && !decimal.IsZero()) decimal.point += 2;
    decimal.Round(decimals);
    return (decimal.negative ? "-" : "") + before + decimal.Write(leastWhole, leastDecimals, isGrouped) + behind;
}

std::string Value(const Argument& value, std::string_view form) {
    if (value.is == Argument::Is::Int || value.is == Argument::Is::Float) return FormatNumber(value, form);
    if (value.is == Argument::Is::Bool) return value.whole ? "True" : "False";
    return value.text;
}

}  // namespace

NumberMarks& TheNumberMarks() { return *marks; }

std::string FormatNumber(const Argument& number, std::string_view form) {
    if (number.is == Argument::Is::Float && !std::isfinite(number.real)) {
        return std::isnan(number.real) ? "NaN" : number.real > 0 ? "Infinity" : "-Infinity";
    }
    if (form.empty()) return Shortest(number);
    int digits = -1;
    const char* end = form.data() + form.size();
    const bool hasLetter = std::isalpha(static_cast<unsigned char>(form[0]));
    if (hasLetter && (form.size() == 1 || std::from_chars(form.data() + 1, end, digits).ptr == end)) {
        return Letter(number, static_cast<char>(std::toupper(form[0])), digits);
    }
    return Picture(number, form);
}

std::string FormatAll(std::string_view pattern, std::span<const Argument> values) {
    std::string text;
    for (std::size_t i = 0; i < pattern.size(); ++i) {
        const char c = pattern[i];
        if (c != '{' && c != '}') {
            text += c;
            continue;
        }
        if (i + 1 < pattern.size() && pattern[i + 1] == c) {
            text += pattern[++i];
            continue;
        }
        const std::size_t end = pattern.find('}', i);
        unsigned index = 0;
        int width = 0;
        if (c == '}' || end == pattern.npos)
            throw std::invalid_argument("a brace stands alone: " + std::string(pattern));
        const std::string_view inside = pattern.substr(i + 1, end - i - 1);
        const std::size_t colon = std::min(inside.find(':'), inside.size());
        const std::string_view place = inside.substr(0, colon);
        const char* placeEnd = place.data() + place.size();
        auto read = std::from_chars(place.data(), placeEnd, index);
        const bool isNumber = read.ptr != place.data();
        if (read.ptr != placeEnd && *read.ptr == ',') {
            const char* at = read.ptr + 1;
            while (at != placeEnd && *at == ' ') ++at;
            read = std::from_chars(at, placeEnd, width);
        }
        if (!isNumber || read.ptr != placeEnd || index >= values.size()) {
            throw std::invalid_argument("no value for {" + std::string(inside) + "}");
        }
        const std::string value = Value(values[index], inside.substr(std::min(colon + 1, inside.size())));
        const int missing = std::abs(width) - static_cast<int>(TextLength(value));
        const std::string gap(static_cast<std::size_t>(std::max(missing, 0)), ' ');
        text += width > 0 ? gap + value : value + gap;
        i = end;
    }
    return text;
}

}  // namespace engine
