#include "game/discovery/search/RecentSearchStore.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"

namespace game {

using namespace engine;

void RecentSearchStore::Add(int songId) {
    if (songId < 1) return;
    std::vector<std::string> pieces;
    for (const int id : Promote(GetIds(), songId, MaxCount)) pieces.push_back(std::to_string(id));
    ThePreferences().SetText(Key, Join(pieces, ","));
    ThePreferences().Save();
}

std::vector<int> RecentSearchStore::GetIds() { return Parse(ThePreferences().Text(Key)); }

std::vector<int> RecentSearchStore::Promote(std::vector<int> ids, int songId, std::size_t max) {
    std::erase(ids, songId);
    ids.insert(ids.begin(), songId);
    if (ids.size() > max) ids.resize(max);
    return ids;
}

std::vector<int> RecentSearchStore::Parse(std::string_view raw) {
    std::vector<int> ids;
    for (const std::string& piece : Split(raw, ",")) {
        if (const auto id = ParseNumber<int>(piece)) ids.push_back(*id);
    }
    return ids;
}

}  // namespace game
