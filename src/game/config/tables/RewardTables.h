#pragma once
// The tables of the cosmetic shop, level and daily rewards, quests and user levels. Those in force are ConfigManager's.
#include "game/config/tables/GConfigDataTable.h"

namespace game {

struct ConfigCosmeticsShopModel {
    int id = 0;
    int type = 0;  // 0: a tile set, otherwise a theme
    std::string name;
    int position = 0;
    std::string urlIcon, urlPreview, urlData;
    std::string currencyType;  // how it is obtained: "free", "default", ...
    int amount = 0;
    std::string tag;

    static ConfigCosmeticsShopModel Default(int type);  // what every player has
    DESCRIBED(ConfigCosmeticsShopModel, id, (type, engine::Mark::EmptyCell("0")), name,
              (position, engine::Mark::EmptyCell("0")), urlIcon, urlPreview, urlData, currencyType,
              (amount, engine::Mark::EmptyCell("0")), tag)
};

// What the cosmetic shop offers. Until a sheet is read, that is the default tile set and the default theme.
class ConfigCosmeticsShop : public GConfigDataTable<ConfigCosmeticsShopModel> {
public:
    ConfigCosmeticsShop();
    void OnDataLoaded() override;
    const Records& TileSets() const { return _tileSets; }
    const Records& Themes() const { return _themes; }
    Record GetCosmeticById(int id) const { return isEmpty() ? nullptr : FindRecordByIndex("id", id); }
    Record GetTileById(int id) const;
    Record GetThemeById(int id) const;

private:
    Records _tileSets, _themes;
};

// What a level gives.
struct ConfigLevelRewardModel {
    int level = 0, diamond = 0, coin = 0;
    int song = 0;  // 0 for none
    int continue_item = 0;
    DESCRIBED(ConfigLevelRewardModel, level, diamond, coin, song, (continue_item, engine::Mark::EmptyCell("0")))
};

// Rewards of the player's levels, the lowest first.
class ConfigLevelReward : public GConfigDataTable<ConfigLevelRewardModel> {
public:
    ConfigLevelReward() : GConfigDataTable("ConfigLevelReward") {}
    void OnDataLoaded() override;
    Record GetLevelRewardByLevel(int level) const { return FindRecordByIndex("level", level); }
    std::vector<int> GetDataLevel() const;
    int GetTotalRByLevel(int lvl) const;        // rewards up to that level
    int GetTotalRewardUnlocked(int lvl) const;  // those of them that wait to be claimed
    // Where the list of rewards begins, so that as many claimed ones are seen as remote configuration says.
    int GetIndexBycacheLevelItemRewardShow(int lvl) const;
    bool GetABTestActiveLevelReward() const { return true; }
};

struct ConfigDailyRewardModel {
    int day = 0, coin = 0, diamond = 0, song = 0, hightlight = 0, continue_item = 0;

    bool isHighLight() const { return hightlight > 0; }
    bool isSong() const { return song > 0; }
    bool isDiamond() const { return diamond > 0; }
    bool isCoin() const { return coin > 0 && !isBigCoin(); }
    bool isBigCoin() const { return coin > 99; }
    DESCRIBED(ConfigDailyRewardModel, day, coin, diamond, song, hightlight,
              (continue_item, engine::Mark::EmptyCell("0")))
};

// Rewards of the days on which the player comes back.
class ConfigDailyReward : public GConfigDataTable<ConfigDailyRewardModel> {
public:
    ConfigDailyReward() : GConfigDataTable("ConfigDailyReward") {}
    void OnDataLoaded() override { RebuildIndexField("day"); }
    const Records& GetTotalReward() const { return records; }
    Record GetDailyRewardWithDay(int day) const { return FindRecordByIndex("day", day); }
};

// What a quest may count. Plays report HEADPHONE, HIT_PERFECT, SCORE and PLAY_SONG_STAR; nobody counts the others yet.
enum class DAILYQUEST_PARAM : int {
    PLAY_STAR = 0,
    FINISH_SONG = 1,
    COMBO = 2,
    SONG_RATE = 3,
    HEADPHONE = 4,
    HIT_PERFECT = 5,
    SCORE = 6,
    STAR_SONG = 7,
    BATTLE_WIN = 8,
    PLAY_SONG_DIFFERENT = 9,
    PLAY_SONG_STAR = 10,
};
DESCRIBED_ENUM(DAILYQUEST_PARAM, PLAY_STAR, FINISH_SONG, COMBO, SONG_RATE, HEADPHONE, HIT_PERFECT, SCORE, STAR_SONG,
               BATTLE_WIN, PLAY_SONG_DIFFERENT, PLAY_SONG_STAR)
enum class TYPEPARAM : int { COMPARE = 0, ADD = 1, GREATER_OR_EQUAL = 2 };
enum class TYPESHOWUI : int { NONE = 0, ONE = 1, NUMBER = 2 };

struct ConfigDailyQuestItem {
    std::string dayGroup;  // quests that are offered together
    int id = 0;
    std::string description;
    std::string paramEffect;  // what is counted
    int paramValue = 0;       // the number to reach
    std::string typeParam, typeShowUI;
    int rubyReward = 0, expReward = 0;
    int levelUnlock = 0;
    std::string customData;

    TYPEPARAM GetTypeParam() const;
    TYPESHOWUI GetTypeShowUI() const;
    DAILYQUEST_PARAM GetQuestType() const;  // throws for a name that is none of them
    DESCRIBED(ConfigDailyQuestItem, dayGroup, id, description, paramEffect, paramValue, typeParam, typeShowUI,
              rubyReward, expReward, levelUnlock, (customData, engine::Mark::OptionalColumn))
};

class ConfigDailyQuest : public GConfigDataTable<ConfigDailyQuestItem> {
public:
    ConfigDailyQuest() : GConfigDataTable("ConfigDailyQuest") {}
    void OnDataLoaded() override;
    Record GetQuestItemById(int id) const { return FindRecordByIndex("id", id); }
    Records GetQuestsByDay(const std::string& dayGroup) const;  // sorted by the level that opens them
};

struct ConfigUserLevelItem {
    int level = 0, expTotal = 0, expNextToLevelUp = 0;
    int rewardCoin = 0, rewardRuby = 0;
    std::string rewardSong;
    int maxTurn = 15;  // the sheet has no column for it
    DESCRIBED(ConfigUserLevelItem, level, expTotal, expNextToLevelUp, rewardCoin, rewardRuby, rewardSong)
};

class ConfigUserLevel : public GConfigDataTable<ConfigUserLevelItem> {
public:
    ConfigUserLevel() : GConfigDataTable("ConfigUserLevel") {}
    void OnDataLoaded() override { RebuildIndexField("level"); }
    Record GetConfigUserByLevel(int level) const { return isEmpty() ? nullptr : FindRecordByIndex("level", level); }
    int GetMaxLevelInConfig() const;
};

}  // namespace game
