#include "game/charts/generated/SongTexts.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "game/charts/generated/ChartwrightGenerator.h"

namespace game::chartwright {

namespace {

// The part between the first "=" and the next one.
std::string ValueOf(std::string_view item) { return engine::Split(item, "=").at(1); }

template <class T, std::size_t N>
T Named(std::string_view name, const char* const (&names)[N], T other) {
    const auto* found = std::ranges::find(names, name);
    return found == std::end(names) ? other : static_cast<T>(found - names);
}

}  // namespace

std::optional<float> ReadFloat(std::string_view text) {
    const std::string trimmed = engine::Trim(text);
    return engine::ParseNumber<float>(std::string_view(trimmed).substr(trimmed.starts_with('+') ? 1 : 0));
}

std::vector<std::pair<DrumType, float>> ReadDrums(std::string_view text) {
    constexpr const char* names[] = {"BD", "CL", "SD", "TD", "HC", "HO", "CR", "CC"};
    std::vector<std::pair<DrumType, float>> drums;
    if (engine::Trim(text).empty()) return drums;
    for (const std::string& item : engine::Split(text, "|", engine::EmptyParts::Drop)) {
        if (item.size() < 2) throw std::invalid_argument("a drum without a name");
        if (const auto strength = ReadFloat(item.substr(2)))
            drums.emplace_back(Named(item.substr(0, 2), names, DrumType::Others), *strength);
    }
    return drums;
}

std::optional<std::vector<SongGenre>> ReadGenres(std::string_view text) {
    constexpr const char* names[] = {"Blues",        "Classical", "Country", "Electronic", "Folk", "Hip-Hop",
                                     "Instrumental", "Jazz",      "Pop",     "Rock",       "RnB",  "Spoken"};
    if (text.find(',') == text.npos || text.find('=') == text.npos) return {};
    std::vector<SongGenre> genres;
    for (const std::string& part : engine::Split(engine::Trim(text), ",")) {
        const std::string item = engine::Trim(part);
        const float share = ReadFloat(ValueOf(item)).value_or(0);
        genres.push_back({Named(item.substr(0, item.find('=')), names, SongGenre::GenreEnum::Unknown), share * 100});
    }
    return genres;
}

SongMood ReadMood(std::string_view text) {
    constexpr const char* arousals[] = {"calm", "neutral", "energetic"};
    constexpr const char* valences[] = {"sad", "neutral", "happy"};
    const std::vector<std::string> items = engine::Split(engine::Trim(text), ",");
    if (items.size() != 4) return {};
    return {.ArousalType =
                Named(engine::ToLower(ValueOf(engine::Trim(items[2]))), arousals, SongMood::ArousalEnum::Neutral),
            .ArousalValue = ReadFloat(ValueOf(items[0])).value_or(0),
            .ValenceType =
                Named(engine::ToLower(ValueOf(engine::Trim(items[3]))), valences, SongMood::ValenceEnum::Neutral),
            .ValenceValue = ReadFloat(ValueOf(items[1])).value_or(0)};
}

std::vector<float> SimpleArrayJSONParse(std::string_view text) {
    std::vector<float> numbers;
    if (engine::Trim(text).empty()) return numbers;
    const std::size_t start = text.find('['), end = text.rfind(']');
    if (start == text.npos || end == text.npos || end < start) throw std::invalid_argument("Wrong Simple JSON Format!");
    for (const std::string& item :
         engine::Split(text.substr(start + 1, end - start - 1), ",", engine::EmptyParts::Drop)) {
        const auto number = ReadFloat(item);
        if (!number) throw std::invalid_argument("Wrong Simple JSON Format!");
        numbers.push_back(*number);
    }
    return numbers;
}

}  // namespace game::chartwright
