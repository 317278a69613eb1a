#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/time/Task.h"
#include "game/config/tables/GConfigDataTable.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/SongConfigType.h"

namespace game {

struct Message;
struct SongDataItemDTO;

// The tabs of the older song lists.
enum class SongListTabType : int {
    NORMAL = 0,
    PREMIUM = 1,
    FARIVOTE = 2,
    NONE = 3,
    SONGS = 4,
    EVENT = 5,
    CHART = 6,
    ALBUM = 7,
    VIP = 8,
    DAILYMIX = 9,
};
DESCRIBED_ENUM(SongListTabType, NORMAL, PREMIUM, FARIVOTE, NONE, SONGS, EVENT, CHART, ALBUM, VIP, DAILYMIX)

// A table of songs, in the order they are offered. Held by ConfigManager; replaced as a whole.
class ConfigSongData : public GConfigDataTable<ConfigSongDataItem>,
                       public std::enable_shared_from_this<ConfigSongData> {
public:
    // From key to label, in the order of the tabs.
    using Tabs = engine::OrderedMap<std::string, std::string>;
    static constexpr int kNotPopular = 6969;

    ConfigSongData();
    void OnDataLoaded() override { RebuildThreeIndex("id", "difficulty", "Category"); }

    // --- filling it; each appends
    bool ManualParseDataSequence(const std::vector<SongDataItemDTO>& dataList);  // whether there are songs now
    engine::Task<bool> ManualParseDataSequence(std::string localData);           // over several frames
    void ManualParseFromString(std::string_view localData);
    void SetData(const SongList& data);

    // --- finding a song; null when there is none
    SongPtr GetSongDataItemById(int id) const { return FindRecordByIndex("id", id); }  // also one that the list hides
    SongPtr GetSongDataItemById(int id, std::string_view zrmid) const;
    SongPtr GetSongDataItemById(std::string_view songId) const;  // only one of the list
    void RemoveFromIndex(const ConfigSongDataItem* song);

    // --- what happens to the table that becomes the main one, in this order
    void SummarySongID();
    void FixWrongData();
    void FilterCountry();
    void FilterOutTutorialSongs();
    void FilterOutSubSongs();  // harder and easier versions stay with their song

    // --- tabs and their songs
    const SongList& GetSongListFilter2(const std::string& category_filter);
    const Tabs& GetFilterSongTab();
    void ParseDynamicCategoryTabs();
    static bool IsCountryTab(std::string_view key);
    SongList GetSongListFilter(SongListTabType type, int category);
    SongList GetListFavorite();
    SongList GetListChart();
    SongList GetListSongsWithCategory(int categoryIndex) const { return FindRecordsByIndex("Category", categoryIndex); }

    // --- other questions
    SongList GetAllSong() const { return records; }
    std::vector<std::string> GetAllSongIds() const;
    std::vector<std::string> GetAllIdSongs() const;  // as saves know them
    SongList GetSongLockByAds(int num);              // 0: all
    int GetMinimumPriceSong() const;
    SongList GetSongsByGenre(std::string_view genre) const;
    SongList GetSongNormalWithLevel(int level) const;
    SongList GetAllHotSong() const { return OfType("HOT"); }
    SongList GetAllNewSong() const { return OfType("NEW"); }
    SongPtr GetSongByTypeSong(std::string_view type) const;  // the first such one, or null
    SongList GetSongEventOpenFromBox() const { return {}; }
    SongList GetAllSongDailyReward() const { return {}; }
    SongList GetAllSongCollected();
    SongList GetAllSongNewCollected();  // the player has them, and has not played them yet

    // --- order and videos
    void PushUnplayedSongsToTop();
    bool EnableVideoSongData() { return !GetVideoSongData().empty(); }
    const SongList& GetVideoSongData();
    std::string GetLocalVideoSongPath(std::string_view songId) const;
    void DownloadVideoSongData(const Message& msg);
    // Whether a video that was damaged is worth fetching again. If not, the run does without it from then on.
    static bool NoteDamagedVideo(const std::string& url);
    static bool IsVideoGivenUp(std::string_view songId);

    SongConfigType mSongType = SongConfigType::Main;
    SongList positions;  // popular songs, the most popular first
    Tabs keyValuePairsGerneFilter;
    bool bIsUseCachedFilterList = true;

private:
    void FindPopularSongs();
    SongList OfType(std::string_view type) const;  // `type` is written as in the sheet
    SongList Where(engine::FunctionRef<bool(ConfigSongDataItem&)> test) const;

    std::optional<Tabs> offeredTabs_;
    std::map<std::string, SongList> filtered_;  // a list stays where it is while others are added
    SongList uncached_;
    std::optional<SongList> videoSongs_;
};

}  // namespace game
