/*
 * Turns the data of one test, a text split at semicolons, into the record that says how songs are
 * suggested. A player outside the test, or data with fewer than two parts, gives the default
 * record, in which isInAbtest is false.
 */
#include "game/config/abtest/SongSuggestionOption.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "game/config/abtest/AbtestController.h"
#include "game/kit/logging/LogV2.h"

namespace game {

SongSuggestionOption SongSuggestionOption::OfPlayer() {
    constexpr std::string_view kTest = "AB_SONG_SUGGESTION";
    const AbtestController& tests = AbtestController::Instance();
    if (tests.GetOptionAb(kTest) < 0) return {};
    const std::string data = tests.GetDataOptionAb(kTest);
    const std::vector<std::string> parts = engine::Split(data, ";");
    if (parts.size() < 2) {
        LogV2::LogError("Fail to parse data SongSuggestion " + data);
        return {};
    }
    SongSuggestionOption option;
    option.isInAbtest = true;
    // Any other word leaves the default, Ab_levelpopup, in place, and the player still counts as
    // in the test.
    if (parts[0] == "Ab_removelevel") option.optionSuggest = SuggestionOption::Ab_removelevel;
    if (parts[0] == "Ab_removecomplete") option.optionSuggest = SuggestionOption::Ab_removecomplete;
    option.numberSongSuggest = engine::ParseNumber<int>(parts[1]).value_or(0);
    // Needs exactly three parts, so an address with a semicolon in it would be left out.
    if (parts.size() == 3) option.urlSongList = parts[2];
    return option;
}

}  // namespace game
