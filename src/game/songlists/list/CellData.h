#pragma once
#include "engine/motion/Ease.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/ui/views/SVTypes.h"

namespace game {

struct ConfigArtistDiscoveryItem;
struct ConfigSongPackItem;
struct GenreDataModel;
struct SongBannerPromotionData;

// The kinds of rows that a list can show.
enum class TypeCell : int {
    Empty = -1,
    Header = 0,
    SongSotd = 1,
    SongNormal = 2,
    SongMultiDiff = 3,
    SongPackRewardBanner = 4,
    Artist = 5,
    ListArtist = 6,
    SOTDBanner = 7,
    LeaderboardItem = 8,
    SongBanner = 9,
    LevelJourneyMark = 10,
    SongRaceBanner = 11,
    SongRaceProgressBanner = 12,
    MilestoneRewardTier = 13,
    AutoPlayNextSongTimer = 14,
    TutorialSongListText = 15,
    ListAlbum = 16,
    ListGenre = 18,
    EventBannerContent = 19,
};
DESCRIBED_ENUM(TypeCell, Empty, Header, SongSotd, SongNormal, SongMultiDiff, SongPackRewardBanner, Artist, ListArtist,
               SOTDBanner, LeaderboardItem, SongBanner, LevelJourneyMark, SongRaceBanner, SongRaceProgressBanner,
               MilestoneRewardTier, AutoPlayNextSongTimer, TutorialSongListText, ListAlbum, ListGenre,
               EventBannerContent)

// One row of a list: its kind and its height. Rows that show something derive from it.
struct BaseCellData {
    explicit BaseCellData(TypeCell type = TypeCell::Header) : Type(type) {}
    virtual ~BaseCellData() = default;
    virtual float Size() const { return RawSize; }

    TypeCell Type;
    float RawSize = 0;  // the height while the row is closed; the list fills it in for kinds that it has a template for
};

// A row that grows when it is tapped.
struct BaseCellExpandData : BaseCellData {
    using BaseCellData::BaseCellData;
    float CollapsedSize() const { return RawSize; }
    float ExpandedSize() const { return RawSize + SizeDifference; }
    float Size() const override { return IsExpanded ? ExpandedSize() : CollapsedSize(); }

    bool IsExpanded = false;
    float SizeDifference = 0;
    engine::Ease TweenType = engine::Ease::InOutSine;
};

using ICellData = BaseCellData;
using IExpandData = BaseCellExpandData;
using CellPtr = std::shared_ptr<BaseCellData>;
using CellList = std::vector<CellPtr>;

struct DataCellSong : BaseCellExpandData {
    explicit DataCellSong(SongPtr song = nullptr, TypeCell type = TypeCell::SongNormal)
        : BaseCellExpandData(type), configSongDataItem(std::move(song)) {}
    SongPtr configSongDataItem;  // null in a banner's row
};

struct DataSongBannerPromotion : BaseCellData {
    DataSongBannerPromotion() : BaseCellData(TypeCell::SongBanner) {}
    std::shared_ptr<SongBannerPromotionData> songBannerPromotionData;
};

struct DataCellArtist : BaseCellData {
    DataCellArtist() : BaseCellData(TypeCell::Artist) {}
    std::shared_ptr<ConfigArtistDiscoveryItem> configArtistDataItem;
};

struct DataCellListArtist : BaseCellData {
    DataCellListArtist() : BaseCellData(TypeCell::ListArtist) {}
    std::vector<std::shared_ptr<ConfigArtistDiscoveryItem>> listArtistDataItem;
};

struct DataCellListAlbum : BaseCellData {
    DataCellListAlbum() : BaseCellData(TypeCell::ListAlbum) {}
    std::vector<std::shared_ptr<ConfigSongPackItem>> listAlbumDataItem;
};

struct DataCellListGenre : BaseCellData {
    DataCellListGenre() : BaseCellData(TypeCell::ListGenre) {}
    std::vector<std::shared_ptr<GenreDataModel>> listGenreDataItem;
};

SongPtr SongOf(const CellPtr& row);  // null for a row without one
// A row of cards for each song.
CellList SongRowsOf(const SongList& songs, TypeCell type = TypeCell::SongNormal);
// The index of the first row that shows the song; -1 when there is none.
int IndexOfSong(const CellList& rows, int songId);

}  // namespace game
