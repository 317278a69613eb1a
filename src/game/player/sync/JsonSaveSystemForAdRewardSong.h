#pragma once
#include "game/result/RewardSongData.h"

namespace game {

// The cipher of the old rewarded-song file: the game's usual one, over UTF-16.
struct AESEncryption {
    static std::string AESEncrypt(std::string_view text, std::string_view key);
    static std::optional<std::string> AESDecrypt(std::string_view text, std::string_view key);
};

// Moves the rewarded songs that older versions kept in a file of their own into the profile, and deletes that file.
// One that cannot be read stays where it is.
class JsonSaveSystemForAdRewardSong {
public:
    static constexpr const char* kFile = "data_reward.tov";
    static std::string SECRET_KEY();  // the setting "rewarded_songs.key"

    JsonSaveSystemForAdRewardSong() { Load(); }

private:
    void Load();
    void ReadParseRewardSongData(const std::string& text);
    void Migrate();
    void MigrateOldList();
    void TransferToPlayerData();
    void SetUnlockRewardedSong();
    void TransferRewardSongData();

    std::shared_ptr<RewardSongData> SongCacheData;
};

}  // namespace game
