#include "game/config/tables/RewardTables.h"

#include "engine/base/text/Text.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/ABTestManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/player/PlayerDataService.h"

namespace game {
namespace {

ConfigCosmeticsShop::Record WithId(const ConfigCosmeticsShop::Records& items, int id) {
    const auto found = std::ranges::find(items, id, &ConfigCosmeticsShopModel::id);
    return found == items.end() ? nullptr : *found;
}

bool Is(RewardLevelState state, const ConfigLevelRewardModel& reward) {
    return PlayerDataService::Instance().GetStateLevelReward(reward.level) == state;
}

}  // namespace

// ---------------------------------------------------------------- the cosmetic shop

ConfigCosmeticsShopModel ConfigCosmeticsShopModel::Default(int type) {
    ConfigCosmeticsShopModel item;
    if (type != 0 && type != 1) return item;
    item.type = type;
    item.id = type == 0 ? 101 : 201;
    item.name = type == 0 ? "tileDefault" : "themeDefault";
    item.urlData = item.currencyType = "default";
    return item;
}

ConfigCosmeticsShop::ConfigCosmeticsShop()
    : GConfigDataTable("ConfigCosmeticsShop"),
      _tileSets{std::make_shared<ConfigCosmeticsShopModel>(ConfigCosmeticsShopModel::Default(0))},
      _themes{std::make_shared<ConfigCosmeticsShopModel>(ConfigCosmeticsShopModel::Default(1))} {}

void ConfigCosmeticsShop::OnDataLoaded() {
    RebuildIndexField("id");
    _tileSets.clear();
    _themes.clear();
    for (const Record& item : records) (item->type == 0 ? _tileSets : _themes).push_back(item);
    const ABCosmeticShop test = ABTestManager::CosmeticShop();
    for (const int gift : {test.idRewardTile, test.idRewardTheme}) {
        if (const Record item = gift != 0 ? GetCosmeticById(gift) : nullptr) item->currencyType = "free";
    }
}

ConfigCosmeticsShop::Record ConfigCosmeticsShop::GetTileById(int id) const { return WithId(_tileSets, id); }
ConfigCosmeticsShop::Record ConfigCosmeticsShop::GetThemeById(int id) const { return WithId(_themes, id); }

// ---------------------------------------------------------------- levels

void ConfigLevelReward::OnDataLoaded() {
    RebuildIndexField("level");
    RebuildIndexField("diamond");
}

std::vector<int> ConfigLevelReward::GetDataLevel() const {
    std::vector<int> levels;
    for (const Record& reward : records) levels.push_back(reward->level);
    return levels;
}

int ConfigLevelReward::GetTotalRByLevel(int lvl) const {
    const auto beyond = std::ranges::find_if(records, [lvl](const Record& reward) { return reward->level > lvl; });
    return static_cast<int>(beyond - records.begin());
}

int ConfigLevelReward::GetTotalRewardUnlocked(int lvl) const {
    return static_cast<int>(std::count_if(records.begin(), records.begin() + GetTotalRByLevel(lvl),
                                          [](const Record& reward) { return Is(RewardLevelState::Unlock, *reward); }));
}

int ConfigLevelReward::GetIndexBycacheLevelItemRewardShow(int lvl) const {
    int wanted = ConfigManager::Instance().GameConfigsFrb().cacheLevelItemRewardShow;
    if (wanted == 0) return std::numeric_limits<int>::max();
    for (int index = GetTotalRByLevel(lvl) - 1; index >= 0; --index) {
        if (Is(RewardLevelState::Claimed, *records[static_cast<std::size_t>(index)]) && --wanted == 0) return index;
    }
    return 0;
}

int ConfigUserLevel::GetMaxLevelInConfig() const {
    int highest = 0;
    for (const Record& item : records) highest = std::max(highest, item->level);
    return highest;
}

// ---------------------------------------------------------------- quests

TYPEPARAM ConfigDailyQuestItem::GetTypeParam() const {
    if (engine::SameInAnyCase(typeParam, "COMPARE")) return TYPEPARAM::COMPARE;
    return engine::SameInAnyCase(typeParam, "GREATER_OR_EQUAL") ? TYPEPARAM::GREATER_OR_EQUAL : TYPEPARAM::ADD;
}

TYPESHOWUI ConfigDailyQuestItem::GetTypeShowUI() const {
    if (engine::SameInAnyCase(typeShowUI, "ONE")) return TYPESHOWUI::ONE;
    return engine::SameInAnyCase(typeShowUI, "NUMBER") ? TYPESHOWUI::NUMBER : TYPESHOWUI::NONE;
}

DAILYQUEST_PARAM ConfigDailyQuestItem::GetQuestType() const {
    const auto number = engine::TypeOf<DAILYQUEST_PARAM>().Number(paramEffect);
    if (!number) throw std::invalid_argument("no quest counts " + paramEffect);
    return static_cast<DAILYQUEST_PARAM>(*number);
}

void ConfigDailyQuest::OnDataLoaded() {
    RebuildIndexField("id");
    RebuildIndexField("dayGroup");
}

ConfigDailyQuest::Records ConfigDailyQuest::GetQuestsByDay(const std::string& dayGroup) const {
    Records quests = isEmpty() ? Records() : FindRecordsByIndex("dayGroup", dayGroup);
    std::ranges::stable_sort(quests, {}, &ConfigDailyQuestItem::levelUnlock);
    return quests;
}

}  // namespace game
