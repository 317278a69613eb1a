#pragma once
// What belongs to the player's account beside the profile: coins, the journey, the sticker album, the jar of notes, the
// day's quests and lanterns, themes, the jukebox's rest, and how many songs were started. On the device each has a save
// of its own. The copy of the profile on the backend carries them, so that another phone, or this one after a
// reinstall, gets them back.
#include "game/liveops/album/tables/ArtistCollectionTables.h"
#include "game/liveops/milestones/MilestoneRewardModel.h"
#include "game/liveops/notes/NoteCollectionModel.h"
#include "game/player/currency/CurrencyService.h"
#include "game/player/level/PlayerLevelService.h"
#include "game/rewards/DailyQuestService.h"

namespace game {

struct PlayerDataModel;

// Two counters of the preferences: one of them opens screens and events, the other lights the lanterns.
struct SongStarts {
    int CountSongStart = 0, song_start_total = 0;
    DESCRIBED(SongStarts, CountSongStart, song_start_total)
};

struct AccountSaves {
    // Named like the saves' files. One that is null says nothing of what the player has.
    std::shared_ptr<CurrencySaveData> CurrencyServiceSave;
    std::shared_ptr<PlayerLevelSaveData> PlayerLevelServiceSave;
    std::shared_ptr<ArtistCollectionData> artist_collection_data;
    std::vector<std::string> paidAlbumPages;  // whose rewards the player has had
    std::string uploadedBy;                   // the installation that sent this copy
    std::shared_ptr<NoteCollectionData> NoteCollectionServiceData;
    std::shared_ptr<DailyQuestModel> QuestService;
    int quest_day_count = 0;                          // goes with those quests
    std::shared_ptr<MilestoneRewardRecord> lanterns;  // with the date of their reset, so that none is paid again
    std::shared_ptr<SongStarts> songStarts;
    std::optional<std::vector<std::string>> wonThemes;
    std::int64_t jukeboxRestsUntil = 0;  // in ticks, by the server's clock; 0: it does not rest

    static AccountSaves OfDevice();
    // Of the profile in force they lie on the device. Any other brings what it has, and where it has nothing, taking it
    // over changes nothing.
    static AccountSaves Of(const PlayerDataModel& profile);
    // Makes them the device's. In one frame with the profile, so that a kill leaves both or neither.
    void HandBack() const;
    void TakeJukeboxRest() const;  // where that ends later than the device's
    static void OnChanged();       // told by their owners; the copy on the backend follows soon

    int Coins() const;
    int JourneyLevel() const { return PlayerLevelServiceSave ? PlayerLevelServiceSave->PlayerLevel : 0; }
    // What never gets less, each by its name: nobody makes up for one sticker with another.
    std::map<std::string, std::int64_t> Gained() const;
    std::vector<std::int64_t> Balances() const;  // of what is spent, too

    DESCRIBED(AccountSaves, CurrencyServiceSave, PlayerLevelServiceSave, artist_collection_data, paidAlbumPages,
              uploadedBy, NoteCollectionServiceData, QuestService, quest_day_count, lanterns, songStarts, wonThemes,
              jukeboxRestsUntil)
};

}  // namespace game
