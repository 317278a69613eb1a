#pragma once
#include "game/kit/signals/Listener.h"
#include "game/safemode/kit/SafeModeSceneName.h"
#include "game/safemode/quillarc/flow/UserData.h"
#include "game/safemode/quillarc/songs/SongInfo.h"

namespace game::quillarc {

// What outlives the game's scenes: the songs, the chosen one, and what the player has reached. Each scene brings one;
// the first of them stays.
class GlobalService final : public Listener {
public:
    static constexpr int kCreationOrder = -5000;  // scores and cards read the player's data
    static GlobalService* Instance();
    static SongInfoRef& currentSongInfo();  // null until one is chosen
    static const SongList& listSong();
    static UserData& userData();
    static int Diamond() { return userData().diamond; }
    static void SetDiamond(int diamond) { userData().diamond = diamond; }

    static void ChangeScene(safemode::SafeModeSceneName sceneName);
    // Songs other than the current one: all in their order, or so many by chance.
    static SongList GetOtherSongs(std::size_t count);

    static void UpdateDiamond();  // adds one and saves at once
    static void SaveUserData();
    static int UserData_GetUpgradeLevel(int itemId);
    static void UserData_SetUpgradeLevel(int itemId, int level);  // does not save
    static void SaveResult(const ResultData& resultData);         // keeps the current song's best
    DESCRIBED(GlobalService)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void SetSongList(const SongList& list);
    void SetCurrentSong(const SongInfoRef& data);  // also opens its play
};

}  // namespace game::quillarc
