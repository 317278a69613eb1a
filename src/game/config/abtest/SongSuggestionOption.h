#pragma once
#include <string>

namespace game {

// How songs are suggested to this player. The test's data says it: "Ab_removelevel;3", perhaps with ";" and an address.
struct SongSuggestionOption {
    enum class SuggestionOption : int { Ab_levelpopup = 0, Ab_removelevel = 1, Ab_removecomplete = 2 };

    bool isInAbtest = false;
    int numberSongSuggest = 0;
    SuggestionOption optionSuggest = SuggestionOption::Ab_levelpopup;
    std::string urlSongList;  // a song list that replaces the main one

    static SongSuggestionOption OfPlayer();
    bool isRemoveLevel() const { return isInAbtest && optionSuggest == SuggestionOption::Ab_removelevel; }
    bool isRemoveComplete() const { return isInAbtest && optionSuggest == SuggestionOption::Ab_removecomplete; }
    bool isRemovePopup() const { return isInAbtest && optionSuggest == SuggestionOption::Ab_levelpopup; }
};

}  // namespace game
