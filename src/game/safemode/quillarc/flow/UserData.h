#pragma once
#include "engine/base/types/Type.h"

namespace game::quillarc {

struct ResultData;

struct SongResult {
    std::string songId;
    int score = 0, stars = 0;
    DESCRIBED(SongResult, songId, score, stars)
};
struct UpgradeItemData {
    int itemId = 0, level = 0;
    DESCRIBED(UpgradeItemData, itemId, level)
};

// What the player has reached.
struct UserData {
    bool firstOpen = true;
    std::vector<SongResult> results;
    int diamond = 0;
    std::vector<UpgradeItemData> upgrades;

    void SetResultSong(const std::string& songId,
                       const ResultData& resultData);  // score and stars each keep their best
    int GetScore(const std::string& songId) const;
    int GetStars(const std::string& songId) const;
    DESCRIBED(UserData, firstOpen, results, diamond, upgrades)
};

struct UserDataManager {
    static std::string SavePath();
    static void Save(const UserData& data);
    static UserData Load();  // a damaged file is set aside, and all begins anew
};

}  // namespace game::quillarc
