#include "game/songs/rows/SongRows.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "game/sdk/GeoLocationManager.h"
#include "game/songs/rows/SongDataItemDTO.h"

namespace game {
namespace {

using Song = ConfigSongDataItem;

// Where each field stands in a line of the older sheet.
struct Column {
    std::size_t place;
    void (*read)(Song& song, const std::string& cell);
};
template <auto member>
void Take(Song& song, const std::string& cell) {
    using T = std::remove_cvref_t<decltype(song.*member)>;
    if constexpr (std::is_same_v<T, std::string>) song.*member = cell;
    else song.*member = engine::ParseNumber<T>(engine::Trim(cell)).value_or(0);
}
template <auto member>
void Unquoted(Song& song, const std::string& cell) {
    song.*member = engine::Trim(cell, "\"");
}
constexpr Column kColumns[] = {
    {0, &Take<&Song::id>},
    {1, &Unquoted<&Song::songName>},
    {2, &Unquoted<&Song::singerName>},
    {3, &Take<&Song::levelUnlock>},
    {10, &Take<&Song::urlNoteData>},
    {11, &Take<&Song::urlAudioFile>},
    {13, &Take<&Song::urlPreview>},
    {18, &Take<&Song::forceLinkS3>},
    {21, &Take<&Song::beginDistanceBySecond>},
    {22, &Take<&Song::addExtraDistance>},
    {23, &Take<&Song::difficulty>},
    {24, &Take<&Song::Category>},
    {25, &Take<&Song::offer>},
    {26, &Take<&Song::artistId>},
    {27, &Take<&Song::types_Str>},
    {28, &Take<&Song::ActionPhase>},
    {29, &Take<&Song::packid>},
    {30, [](Song& song,
            const std::string& cell) { song.isChangePitch = engine::ParseNumber<int>(engine::Trim(cell)) == 1; }},
    {31, &Take<&Song::coverUrl>},
    {32, &Unquoted<&Song::genre>},
    {33, &Take<&Song::availableForSOTD>},
    {36, &Take<&Song::bgitemsongurl>},
    {38, &Take<&Song::popularPos>},
    {39, &Take<&Song::squareCover>},
    {40, &Take<&Song::zrmID>},
    {41, &Take<&Song::musicaliztionMidi>},
    {42, &Take<&Song::noteTimeUnit>},
    {43, &Take<&Song::startTime>},
    {44, &Take<&Song::endTime>},
    {45, &Take<&Song::country>},
    {46, &Take<&Song::autoContentSpeed>},
    {47, &Take<&Song::manualContentSpeed>},
    {49, &Take<&Song::multiDiff>},
    {50, [](Song& song,
            const std::string& cell) { song.IsDeluxeSong = cell == "1" || engine::SameInAnyCase(cell, "true"); }},
};

template <class T>
void Default(T& value, const T& otherwise) {
    if constexpr (std::is_same_v<T, std::string>) {
        if (engine::Trim(value).empty()) value = otherwise;
    } else if (value == 0) {
        value = otherwise;
    }
}

bool IsSpeed(float value) { return std::isfinite(value) && value > 0; }

// A play that stands still or runs backwards never ends.
void MendSpeeds(Song& song) {
    if (!IsSpeed(song.manualContentSpeed)) song.manualContentSpeed = 1;
    if (!IsSpeed(song.gameSpeedBegin)) song.gameSpeedBegin = 1;
    if (!IsSpeed(song.gameSpeedIncrease)) song.gameSpeedIncrease = 0.25f;
    if (!std::ranges::all_of(Song::GetListFloatFromString(song.str_SongSpeed), IsSpeed)) song.str_SongSpeed = "1;1;1";
}

}  // namespace

SongPtr ReadSong(const SongDataItemDTO& row) {
    auto song = std::make_shared<Song>();
    song->id = row.ID;
    song->songName = row.SongName;
    song->singerName = row.SingerName;
    song->levelUnlock = row.LevelUnlock;
    song->urlNoteData = row.URLNoteData;
    song->urlAudioFile = row.URLAudioFile;
    song->urlPreview = row.URLPreview;
    song->beginDistanceBySecond = row.BeginDistanceBySecond;
    song->difficulty = row.Difficulty;
    song->songDifficulty =
        static_cast<SongDifficulty>(engine::TypeOf<SongDifficulty>().NumberByAnyCase(row.Difficulty).value_or(0));
    song->ActionPhase = row.ActionPhase;
    if (!row.SongType.empty()) song->types_Str = row.SongType;
    song->priceRuby = row.PriceRuby;
    song->priceCoin = row.PriceCoin;
    song->coverUrl = row.CoverUrl;
    song->genre = row.Genre;
    song->squareCover = row.SquareCover;
    song->longSquareCover = row.LongSquareCover;
    song->zrmID = row.ZRM_ID;
    song->noteTimeUnit = row.NoteTimeUnit;
    song->country = row.Country;
    song->manualContentSpeed = engine::ParseNumber<float>(engine::Trim(row.ManualContentSpeedString)).value_or(1);
    song->multiDiff = row.MultiDiff;
    song->IsDeluxeSong = row.IsDeluxe == 1;
    song->moodchangeSound = row.MoodchangeSound;
    song->backgroundConfig = row.BackgroundConfig;
    song->ParseDataJsonBackgroundConfig(row.BackgroundConfig);
    song->ArtistGroupID = row.ArtistGroupID;
    MendSpeeds(*song);
    return song;
}

SongPtr ReadSong(std::string_view line) {
    std::vector<std::string> cells = engine::Split(line, "\t");
    auto song = std::make_shared<Song>();
    ReadSong(*song, cells);
    return song;
}

void ReadSong(Song& song, const std::vector<std::string>& cells) {
    song.zrmID.clear();
    for (const Column& column : kColumns) {
        if (column.place >= cells.size()) break;
        if (!engine::Trim(cells[column.place]).empty()) column.read(song, cells[column.place]);
    }
    Default<std::string>(song.str_SongSpeed, "1;1;1");
    Default<std::string>(song.types_Str, "UNLOCK_BY_VIDEO");
    Default<std::string>(song.genre, "All");
    MendSpeeds(song);
    Default(song.beginDistanceBySecond, 1500.0f);
    Default(song.addExtraDistance, 1000.0f);
    if (engine::Trim(song.str_SongClip).empty()) {
        song.str_SongClip = "0;0;0";
        if (song.IsHaveStartEndTime()) song.UpdateSongTrackClip(song.endTime - song.startTime);
    }
    if (song.levelUnlock < -1 && song.levelUnlock != -5 && GeoLocationManager::Instance().GetCountryCode() == "cn") {
        song.levelUnlock = -1;
    }
    song.UpdateSongGenre();
    song.UpdateSongCountry();
}

}  // namespace game
