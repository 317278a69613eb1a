#pragma once
#include "game/config/tables/GConfigDataTable.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

// A line of the sheet of special songs.
struct ConfigSpecialSongItem {
    int index = 0;  // its place among them
    int id = 0;
    std::string name, author;
    std::string type;  // a SongTypes
    int value = 0;
    std::string country;  // codes of those who may have it, or "all"
    int isLocal = 0, versionMidi = 0, versionMP3 = 0;
    std::string midiURL, mp3URL, previewURL;
    int isCrypto = 0;
    float speedIncreaseLoop = 0;
    std::string songTrackClip, songTrackSpeed;
    int beginDistanceBySecond = 0, startDistance = 0, category = 0;
    std::string actionPhase;
    bool isChangePitch = false;
    std::string coverURL, zrmID;

    SongPtr GetSongItem();  // made once
    bool SongIsContry(std::string_view countryCode) const;

    DESCRIBED(ConfigSpecialSongItem, index, id, name, author, type, value, country, isLocal, versionMidi, versionMP3,
              midiURL, mp3URL, previewURL, isCrypto, speedIncreaseLoop, songTrackClip, songTrackSpeed,
              beginDistanceBySecond, startDistance, category, actionPhase, isChangePitch, coverURL, zrmID)

private:
    SongPtr song_;
};

class ConfigSpecialSong : public GConfigDataTable<ConfigSpecialSongItem> {
public:
    ConfigSpecialSong() : GConfigDataTable("ConfigSpecialSong") {}
    void OnDataLoaded() override { RebuildIndexField("id"); }
    void SummarySongID();                      // enters these songs into ConfigSongDataSummary
    const Records& GetSongSpecialDataItems();  // of the player's country, in their order
    SongList GetFavoriteSongs() const;
    Record GetSongDataById(int songId) const;

private:
    Records OfCountry() const;
    std::optional<Records> sorted_;
};

}  // namespace game
