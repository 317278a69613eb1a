#pragma once
#include "engine/base/types/Type.h"

namespace game::safemode {

struct SafeModeSongResultData {
    std::string songId;
    int score = 0, stars = 0;
    DESCRIBED(SafeModeSongResultData, songId, score, stars)
};

// What a player has reached in a small game: the best score and the most stars of each song.
struct SafeModeUserData {
    bool firstOpen = true;
    std::vector<SafeModeSongResultData> results;
    int diamond = 0;

    void SetResultSong(const std::string& songId, const SafeModeSongResultData& result);
    int GetScore(const std::string& songId) const;
    int GetStars(const std::string& songId) const;
    DESCRIBED(SafeModeUserData, firstOpen, results, diamond)
};

// Keeps it as userdata.json, for each game in a folder of its own.
struct SafeModeUserDataManager {
    static std::string SavePath(const std::string& game = {});
    static void Save(const SafeModeUserData& userData, const std::string& game = {});
    static SafeModeUserData Load(const std::string& game = {});
};

}  // namespace game::safemode
