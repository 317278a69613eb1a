#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/math/Math.h"

namespace game::vellotap {

// Small changes of texts. Lengths are counted as players count letters.
struct StringExtensions {
    static std::string TruncateString(const std::string& str, int length);  // "Shine" cut to 3 is "Shi..."
    static std::string FirstCharToUpper(const std::string& input);          // "hello WORLD" is "Hello World"
    static std::vector<std::string> SplitWords(const std::string& input);   // in lower case, each as Base64
    static std::string Base64Encode(std::string_view plainText);
    static std::string Base64Decode(std::string_view base64EncodedData);  // throws for what is none
    static std::vector<std::string> ToList(const std::string& input);     // the parts between commas, each once
    static std::string MD5Hash(std::string_view str);
    static std::string ComputeHash(std::string_view s) { return MD5Hash(s); }
    static engine::DateTime ConvertToDateTime(std::string_view str, engine::DateTime def);
    static std::optional<std::vector<int>> ToIntArray(const std::vector<std::string>& stringArray);
    static engine::Color ToColor(std::string_view hex);  // "#FF000080", "0x00FF00"
    static double ToDouble(const std::string& value);    // also with a comma; throws for what is no number
    static float ToFloat(const std::string& value) { return static_cast<float>(ToDouble(value)); }
};

}  // namespace game::vellotap
