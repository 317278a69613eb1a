#pragma once
#include "game/charts/Difficulty.h"
#include "game/charts/ISongData.h"
#include "game/charts/MidiNoteParserResult.h"
#include "game/songs/SongTypes.h"

namespace game {

struct ConfigSongDataItem;
using SongPtr = std::shared_ptr<ConfigSongDataItem>;
using SongList = std::vector<SongPtr>;

// One song's place in the ranking of the day.
struct ChartDataParseItem {
    int id = 0, point = 0, rank = 0, previous = 0;
    DESCRIBED(ChartDataParseItem, id, point, rank, previous)
};

// What stands in a cell of a song list.
struct DataItemSongList {
    ItemSongType TypeData() const { return typeData; }

protected:
    ItemSongType typeData = ItemSongType::SONG;
};

// One song of the catalogue. What its texts mean is worked out when it is first asked for, and kept.
struct ConfigSongDataItem : DataItemSongList, ISongData, std::enable_shared_from_this<ConfigSongDataItem> {
    ConfigSongDataItem() = default;
    explicit ConfigSongDataItem(ItemSongType kind) { typeData = kind; }

    // --- who it is
    int id = 0;         // below 1 when only the content service knows it
    std::string zrmID;  // its id there
    std::string songName;
    std::string singerName;
    std::string artistId;  // joined by ","
    std::string ArtistGroupID;
    std::string genre = "All";   // joined by "," or ";"
    std::string country = "GL";  // whose players may see it; GL: everyone's
    std::string decade;
    int songBPM = 0;

    // --- its files
    std::string urlNoteData;        // the chart
    std::string musicaliztionMidi;  // a chart that is taken in its place, if there is one
    std::string urlAudioFile, urlAudioFile2;
    std::string urlPreview;
    float versionNoteData = 0, versionAudioFile = 0;
    std::string coverUrl, squareCover, longSquareCover;

    // --- how it is come by (SongUtilities::IsSongUnlock)
    int levelUnlock = 0;
    std::string types_Str = "UNLOCK_BY_VIDEO";
    int priceRuby = 0, priceCoin = 0;
    float offer = 0;  // what is taken off the price: a part below 1, or percent
    int totalVideoUnlock = 0;
    int packid = 0;
    int fakePackid = 0;  // the pack it is shown in
    bool IsSongRecommend = false;
    bool IsSetFreeUnlock = false;  // a recommended song that is free

    // --- how it plays
    float beginDistanceBySecond = 1500;
    float addExtraDistance = 1000;
    float noteTimeUnit = 0;        // milliseconds of one tile
    float manualContentSpeed = 1;  // of the tiles, set by hand
    float gameSpeedBegin = 1;
    float gameSpeedIncrease = 0.25f;      // added with each round
    std::string str_SongClip = "0;0;0";   // where each of its tracks starts, in seconds
    std::string str_SongSpeed = "1;1;1";  // how fast each of them is played
    float startTime = 0, endTime = 0;     // the part that is played, in seconds
    int delayTime = 0;
    bool isChangePitch = false;
    std::string moodchangeSound;
    std::string ActionPhase;                      // its theme
    Difficulty difficult = Difficulty::Advanced;  // which part of its chart is played
    std::vector<TimedSpeed> speedByTempo;         // read with the chart of the current play
    float speedByChartwright = 0;                 // also read with the chart of the current play

    // --- its variants: the same song, easier or harder
    SongDifficulty songDifficulty = SongDifficulty::Easy;
    std::string multiDiff;               // their ids, joined by ";"
    std::shared_ptr<SongList> SubSongs;  // each once; none before they are linked
    std::weak_ptr<ConfigSongDataItem> ParentSong;
    bool IsSubSong = false;

    // --- where it is shown
    int indexInList = 0;
    int indexSong = 1;
    int Category = 0;
    int popularPos = 6969;  // from this number on: not a popular song
    std::optional<ChartDataParseItem> chartData;
    bool highlight = false;
    bool IsQuickPlayed = false;
    bool IsDeluxeSong = false;
    bool IsLocalFile = false;         // the player's own
    double currentVideoPlayTime = 0;  // seconds at which its promotion video was left
    std::string backgroundConfig;     // JSON; see ParseDataJsonBackgroundConfig
    std::string backgroundUrl, songNameColor, artistNameColor;
    std::vector<std::string> reco_song_ids;
    std::string reco_playlist_global_v1;
    bool IsBlueprint = false;

    // --- kept for older versions
    std::string difficulty;
    int starsToUnlock = 0, songLoop = 0, isCrypto = 0, unlockWithVideo = 0, forceLinkS3 = 0, availableForSOTD = 0;
    std::string gameMode, bgitemsongurl, Territory, bgCornerImgUrl, tmpCover;
    float autoContentSpeed = 0;

    // --- names
    const std::string& IdToString() const;
    const std::string& GetCorrectSongId() const { return id < 1 ? zrmID : IdToString(); }  // what saves know it by
    // Songs are the same when their ids are, or, without ids, those of the content service.
    bool Equals(const ConfigSongDataItem& other) const;

    // --- what the texts say
    SongTypes Types_S() const;
    void SetTypes_S(SongTypes type) { type_ = type; }
    bool UnlockWithVideo() const { return Types_S() == SongTypes::UNLOCK_BY_VIDEO; }
    std::string songTypeAnalyticsName() const;
    const std::vector<std::string>& SongGenres() const;
    const std::vector<std::string>& SongCountry() const;
    void UpdateSongGenre() const { SongGenres(); }  // later changes of their text no longer count
    void UpdateSongCountry() const { SongCountry(); }
    bool IsCountrySupport(std::string_view countryCode) const;
    void ParseDataJsonBackgroundConfig(std::string_view json);

    // --- its tracks
    const std::vector<float>& SongTrackClip() const override;
    const std::vector<float>& SongTrackSpeed() const override;
    const std::vector<float>& SongTrackClipScaled() const override;
    float NoteTimeUnit() const override { return noteTimeUnit; }
    float BeginDistanceBySecond() const override { return beginDistanceBySecond; }
    SongWindow Window() const override { return {startTime, endTime}; }
    bool IsHaveStartEndTime() const { return Window().IsSet(); }
    bool IsAutoSongTrackClip() const { return autoSongTrackClip_; }
    float GetSpeedinGameTrack(int track) const;
    void UpdateSongSpeed(std::string speeds);
    void UpdateSongTrackClip(float duration);  // three tracks of a song that long
    void UpdateSongTrackScale();

    // --- its variants
    const std::vector<std::string>& SubSongIDs() const;
    void SetSubSongIDs(std::vector<std::string> ids) { subSongIds_ = std::move(ids); }
    bool HasSubSongs() const;
    bool IsSongWithMultiDifficulty() const { return !ParentSong.expired() || HasSubSongs(); }
    SongList GetAllDifficulties();  // itself among them, the easiest first
    SongList GetHarderDifficulties(int count);
    SongPtr GetEasiestDifficulty() { return GetAllDifficulties().front(); }
    bool IsEasiestDifficulty() { return GetEasiestDifficulty().get() == this; }

    // --- its files in the data folder
    const std::string& GetMidiUrl() const;
    const std::string& GetAudioUrl() const { return urlAudioFile.empty() ? urlAudioFile2 : urlAudioFile; }
    std::string GetNoteDataName() const;
    std::string GetAudioFileName() const;
    std::string GetLocalNoteDataPath() const;
    std::string GetLocalAudioFilePath() const;

    // --- its price
    int GetPriceWithOffer() const;
    bool IsSafe();  // on sale; a song of the day's ranking may become so
    bool IsSongChart() const { return chartData.has_value(); }
    bool IsSongEvent() const { return false; }
    bool IsSongEventOpenWithBox() const { return false; }
    bool IsSongDailyRewardEvent() const { return false; }

    SongPtr Clone() const;

    // Pieces between "," or ";"; one with a space in it is passed over.
    static std::vector<float> GetListFloatFromString(std::string_view text);
    static std::vector<std::string> GetStringFromString(std::string_view text);
    static SongTypes GetTypesFromString(std::string_view text);  // NONE for what is no type

    // The song as caches keep it.
    DESCRIBED(ConfigSongDataItem, id, songName, singerName, levelUnlock, urlNoteData, urlAudioFile, urlPreview,
              currentVideoPlayTime, beginDistanceBySecond, difficulty, songDifficulty, ActionPhase, coverUrl, genre,
              squareCover, longSquareCover, zrmID, noteTimeUnit, manualContentSpeed, country, multiDiff, gameSpeedBegin,
              gameSpeedIncrease, addExtraDistance, backgroundConfig, backgroundUrl, songNameColor, artistNameColor,
              IsQuickPlayed, starsToUnlock, indexSong, IsSubSong, IsDeluxeSong, (moodchangeSound, "MoodchangeSound"),
              ArtistGroupID, (SubSongIDs, Sets(&ConfigSongDataItem::SetSubSongIDs), "SubSongIDs"),
              (HasSubSongs, Sets(&ConfigSongDataItem::Unread), "HasSubSongs", Mark::WriteOnly),
              (IsSongWithMultiDifficulty, Sets(&ConfigSongDataItem::Unread), "IsSongWithMultiDifficulty",
               Mark::WriteOnly),
              (Category, Mark::LeftOut))

private:
    void Unread(bool) {}
    mutable std::string idToString_;
    mutable SongTypes type_ = SongTypes::NONE;
    mutable std::optional<std::vector<float>> clips_, speeds_, clipsScaled_;
    mutable std::optional<std::vector<std::string>> genres_, countries_, subSongIds_;
    bool autoSongTrackClip_ = false;
    bool isCheckInChart_ = false;
};

// Lists of songs tell them apart by what they are, not by which record it is.
SongList::const_iterator FindSong(const SongList& songs, const ConfigSongDataItem& song);
bool ContainsSong(const SongList& songs, const ConfigSongDataItem& song);
bool RemoveSong(SongList& songs, const ConfigSongDataItem& song);  // the first such one

}  // namespace game
