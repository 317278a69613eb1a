#pragma once
#include "engine/base/types/Type.h"

namespace game {

// A row of the song metadata sheet, by its column names. An empty number leaves what stands here.
struct SongDataItemDTO {
    int ID = 0;
    std::string SongName, SingerName;
    int LevelUnlock = 0;
    std::string URLNoteData, URLAudioFile, URLPreview;
    float BeginDistanceBySecond = 1500;
    std::string Difficulty;
    std::string ActionPhase;
    std::string CoverUrl, SquareCover, LongSquareCover;
    std::string Genre = "All";
    std::string ZRM_ID;
    float NoteTimeUnit = 0;
    std::string ManualContentSpeedString = "1";
    std::string Country = "GL";
    std::string MultiDiff;
    int IsDeluxe = 0;
    std::string MoodchangeSound;
    std::string ArtistGroupID;
    std::string BackgroundConfig;
    std::string SongType;  // only songs that are sold and those of the developers' test list have one
    int PriceRuby = 0, PriceCoin = 0;
    DESCRIBED(SongDataItemDTO, ID, SongName, (SingerName, "ArtistName"),
              (LevelUnlock, "levelUnlock", Mark::EmptyCell("")), (URLNoteData, "Midi"), (URLAudioFile, "Mp3File"),
              (URLPreview, "MP3Preview"), (BeginDistanceBySecond, "beginDistanceBySecond", Mark::EmptyCell("")),
              Difficulty, ActionPhase, (CoverUrl, "CoverImage"), (Genre, "genre"), (SquareCover, "SquareImage"),
              (LongSquareCover, "LongSquareImage"), (ZRM_ID, "zrm_id_v3"), (NoteTimeUnit, Mark::EmptyCell("")),
              (ManualContentSpeedString, "ManualContentSpeed"), Country, (MultiDiff, "multiDiff"),
              (IsDeluxe, "isDeluxe", Mark::EmptyCell("")), MoodchangeSound, ArtistGroupID, BackgroundConfig, SongType,
              (PriceRuby, Mark::EmptyCell("")), (PriceCoin, Mark::EmptyCell("")))
};

}  // namespace game
