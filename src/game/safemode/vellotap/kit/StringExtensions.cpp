#include "game/safemode/vellotap/kit/StringExtensions.h"

#include "engine/base/Log.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "game/assets/files/Encryption.h"

namespace game::vellotap {

std::string StringExtensions::TruncateString(const std::string& str, int length) {
    // A negative length counts as 0. The dots come on top of the length, so the result can be
    // longer than the input: "Shine" cut to 4 is "Shin...".
    const auto most = static_cast<std::size_t>(std::max(length, 0));
    return engine::TextLength(str) > most ? engine::TextPart(str, 0, most) + "..." : str;
}

std::string StringExtensions::FirstCharToUpper(const std::string& input) {
    const std::string text = engine::ToLower(input);
    std::string result;
    bool inWord = false;
    for (std::size_t at = 0, end = 0; at < text.size(); at = end) {
        // Bytes of the form 10xxxxxx continue a UTF-8 letter, so ToUpper gets the letter whole.
        for (end = at + 1; end < text.size() && (text[end] & 0xC0) == 0x80;) ++end;  // all bytes of the letter
        const std::string letter = text.substr(at, end - at), large = engine::ToUpper(letter);
        result += inWord ? letter : large;
        // What has no upper case ends the word, except an apostrophe inside one: "don't" gives
        // "Don't", but "3d" gives "3D".
        inWord = large != letter || (inWord && letter == "'");
    }
    return result;
}

std::vector<std::string> StringExtensions::SplitWords(const std::string& input) {
    std::vector<std::string> words;
    std::string word;
    const auto end = [&] {
        if (!word.empty()) words.push_back(Base64Encode(engine::ToLower(word)));
        word.clear();
    };
    for (const char c : input) {
        // Bytes above 127 count as parts of a word, so letters outside ASCII are not torn apart.
        // The cast is needed because isalnum must not get a negative value.
        if (std::isalnum(static_cast<unsigned char>(c)) || c == '_' || static_cast<unsigned char>(c) > 127) word += c;
        else end();
    }
    // The last word has no separator behind it that would store it.
    end();
    return words;
}

std::string StringExtensions::Base64Encode(std::string_view plainText) { return Encryption::ToBase64(plainText); }
std::string StringExtensions::Base64Decode(std::string_view base64EncodedData) {
    auto text = Encryption::FromBase64(base64EncodedData);
    if (!text) throw std::invalid_argument("this is no Base64");
    return std::move(*text);
}

std::vector<std::string> StringExtensions::ToList(const std::string& input) {
    std::vector<std::string> list;
    for (const std::string& part : engine::Split(input, ",")) {
        std::string item = engine::Trim(part);
        // Keeps the order of first appearance and drops empty parts: "b, a,,b" gives "b" and "a".
        if (!item.empty() && std::ranges::find(list, item) == list.end()) list.push_back(std::move(item));
    }
    return list;
}

std::string StringExtensions::MD5Hash(std::string_view str) { return engine::ToLower(Encryption::GetMD5Hash(str)); }

engine::DateTime StringExtensions::ConvertToDateTime(std::string_view str, engine::DateTime def) {
    return engine::DateTime::Parse(str).value_or(def);
}

std::optional<std::vector<int>> StringExtensions::ToIntArray(const std::vector<std::string>& stringArray) {
    std::vector<int> numbers;
    for (const std::string& element : stringArray) {
        const auto number = engine::ParseNumber<int>(engine::Trim(element));
        // One bad element discards the whole result, while an empty input gives an empty list and
        // not nothing.
        if (!number) {
            engine::LogError("Failed to cast " + element + " to integer, quitting operation");
            return {};
        }
        numbers.push_back(*number);
    }
    return numbers;
}

engine::Color StringExtensions::ToColor(std::string_view hex) {
    std::string digits = engine::Replace(engine::Replace(hex, "0x", ""), "#", "");
    // Eight digits keep their alpha; any other length is cut to six at most, so seven lose the
    // last one.
    if (digits.size() != 8) digits = digits.substr(0, 6);
    return engine::Color::FromHex("#" + digits);
}

double StringExtensions::ToDouble(const std::string& value) {
    // The comma is read as a decimal point: "1,5" is 1.5, and "1,234" is 1.234 and not a thousand.
    const auto number = engine::ParseNumber<double>(engine::Trim(engine::Replace(value, ",", ".")));
    if (!number) throw std::invalid_argument("this is no number: " + value);
    return *number;
}

}  // namespace game::vellotap
