#pragma once

namespace game {

// The songs that the player last opened from a search, newest first; kept in the preferences.
struct RecentSearchStore {
    static constexpr const char* Key = "recent_search_song_ids";
    static constexpr std::size_t MaxCount = 5;

    static void Add(int songId);
    static std::vector<int> GetIds();
    static std::vector<int> Promote(std::vector<int> ids, int songId, std::size_t max);
    static std::vector<int> Parse(std::string_view raw);  // passes over what is no number
};

}  // namespace game
