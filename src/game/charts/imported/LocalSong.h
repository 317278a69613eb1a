#pragma once
#include "game/assets/files/FileUtilities.h"
#include "game/charts/imported/LocalSongPack.h"
#include "game/player/records/PlayerSongModel.h"

namespace game {

// The songs that the player brought along, and what the player did with them. Both are read when they are first needed
// and written after each change.
class LocalSong {
public:
    static constexpr const char* FILE_PATH = "localSongPack";
    static constexpr const char* PLAYER_DATA_FILE_PATH = "localSongPlayerData";
    static constexpr int START_ID = 100000;
    static constexpr const char* FUNNEL_FOR_NEW_USER = "funnel_for_new_user";

    struct LocalSongPlayerData {
        std::vector<PlayerSongModel> songs;
        std::vector<int> favoritedSongs;
        DESCRIBED(LocalSongPlayerData, songs, favoritedSongs)
    };
    using Item = std::shared_ptr<LocalSongPack::LocalSongItem>;

    static void Init();  // at start-up
    static bool IsActiveLocalSong();
    static LocalSongPack::LocalSongPackData& LocalSongPackData();
    static LocalSongPlayerData& PlayerData();

    // --- songs, by the address of their sound
    static bool IsExist(const std::string& audioPath);
    // The song that already has this path, or a new one; null for an empty path.
    static Item AddLocalSong(const std::string& audioPath);

    // --- by id
    static bool IsImported(int id);
    static bool IsFavorite(int id);
    static void SetFavorite(int id, bool favorite);
    static PlayerSongModel* GetSongData(int id);
    static void KeepResult(int id, int crown, int star, int score);  // what the row of an imported song shows
    // Only what is better counts. True when anything did.
    static bool UpdateSongData(int id, int crown, int star, int score, bool isWatchRewarded);

    // --- files
    static bool Save();
    template <class T>
    static bool Save(const std::string& fileName, const T& data) {
        return Write(fileName, FileUtilities::JsonSerialize(data), fileName + " ---> saved: ");
    }
    static std::string Load(const std::string& fileName);  // empty without one

private:
    static bool Write(const std::string& fileName, const std::string& json, const std::string& note);
};

}  // namespace game
