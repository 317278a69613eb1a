#include "engine/base/math/Random.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/suggestions/PlayOrder.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {

// The popup of seasonal notices. It offers a song: one that was bought, else one of the player's level.
class EventNotificationsPopup : public SSController {
public:
    void PlayRandomSong() const {
        if (const SongPtr song = PickSong()) StartPlay(song, {.transition = PlayTransition::None});
    }
    void GoSongLists() {
        OnClose();
        SceneManager::OpenScene(Scenes::MergeSceneUI_3);
    }
    DESCRIBED(EventNotificationsPopup, PlayRandomSong, GoSongLists)

private:
    static SongPtr PickSong() {
        const ConfigSongData& songs = *ConfigManager::Instance().configSongData();
        const PlayerDataModel& profile = PlayerDataService::Instance().GetPlayerData();
        SongList choice;
        for (const auto& [id, when] : profile.song_buy) {
            if (SongPtr bought = songs.GetSongDataItemById(id)) choice.push_back(std::move(bought));
        }
        if (choice.empty()) choice = songs.GetSongNormalWithLevel(profile.level);
        choice = InReach(std::move(choice));
        return !choice.empty()         ? engine::TheRandom().Pick(choice)
               : songs.records.empty() ? nullptr
                                       : songs.records.front();
    }
};

}  // namespace game
