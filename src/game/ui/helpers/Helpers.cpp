/*
 * Small conversions and checks that share no state: enum names to numbers, hex digits to colours,
 * wrapped JSON to lists, dates to seconds, and a check of the song table. They differ in how they
 * report bad input. Some log it, ReadItems returns false, and ColorFromHex throws.
 */
#include "game/ui/helpers/Helpers.h"

#include <nlohmann/json.hpp>

#include "engine/base/json/Json.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "game/kit/logging/LogV2.h"
#include "game/songs/table/ConfigSongData.h"

namespace game::Helpers {

std::optional<std::int64_t> EnumNumberOf(const engine::Type& type, std::string_view name) {
    if (name.empty()) return {};
    // An unknown name is logged and gives no number, whereas an empty one returned above without a
    // word.
    const auto number = type.Number(name);
    if (!number) LogV2::Log(std::string(name) + " undefined");
    return number;
}

engine::Color ColorFromHex(std::string_view hexString) {
    constexpr std::size_t kDigits = 8;
    // Digits count in pairs, so an odd last one is dropped, and missing ones are filled with
    // zeros: "FF00F" becomes "FF00" and then "FF000000".
    std::string digits(hexString.substr(0, hexString.size() / 2 * 2));
    if (digits.starts_with('#')) throw std::invalid_argument("not a colour: " + digits);
    if (digits.size() < kDigits) digits.resize(kDigits, '0');
    return engine::Color::FromHex(digits);
}

bool ReadItems(const engine::Type& type, void* list, std::string_view json) {
    engine::Problems problems;
    const engine::Json wrapper = engine::ParseJson(json, problems);
    if (!wrapper.is_object()) return false;
    // The list is expected under "items" in an object. Without that key the list stays as it was,
    // and this still counts as success.
    return !wrapper.contains("items") || engine::FromJson(type, list, wrapper["items"], engine::kPlainJson).empty();
}

std::int64_t TotalSeconds(engine::DateTime value) {
    // Whole seconds since the start of 1970, negative for earlier dates.
    return (value.ticks - engine::DateTime::Of(1970, 1, 1).ticks) / engine::TimeSpan::kSecond;
}

void ValidateSongConfig(const ConfigSongData& songConfig, std::string_view fileName) {
    for (const auto& song : songConfig.records) {
        // Each piece between semicolons must be a number, with spaces around it allowed: "1.5; 20"
        // passes, and "1.5;x" logs one error. Nothing is changed.
        for (const std::string& piece : engine::Split(song->str_SongClip, ";")) {
            if (engine::ParseNumber<float>(engine::Trim(piece))) continue;
            LogV2::LogError("[Editor] Error parse str_SongClip: " + song->songName + "\n" + std::string(fileName));
        }
    }
}

}  // namespace game::Helpers
