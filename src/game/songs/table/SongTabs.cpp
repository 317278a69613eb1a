// The tabs of the song list: genres, and the songs of the player's country.
#include "engine/base/text/Text.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/SongFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/sdk/GeoLocationManager.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {
namespace {

const ConfigSongData::Tabs& BuiltInTabs() {
    static const ConfigSongData::Tabs tabs = {
        {"All", "All"},           {"SA", "العرب"},
        {"TW", "台灣人"},         {"CA", "Canadian"},
        {"MX", "Mexicana"},       {"BR", "Brasileira"},
        {"TR", "Türkçe"},         {"IN", "हिंदी"},
        {"GB", "British"},        {"VN", "Việt Nam"},
        {"TH", "แบบไทย"},         {"FR", "Français"},
        {"ID", "Bahasa"},         {"DE", "Deutsch"},
        {"RU", "Русский"},        {"IT", "Italiano"},
        {"AU", "Australian"},     {"BE", "Belgen"},
        {"ES", "Español"},        {"NL", "Nederlands"},
        {"IL", "יִשׂרְאֵלִי"},         {"AT", "Österreichisch"},
        {"AR", "Argentino"},      {"Ramadan", "Ramadan"},
        {"Kpop", "K-Pop"},        {"USUK", "US-UK"},
        {"TikTok", "TikTok"},     {"Jpop", "Anime/Jpop"},
        {"Rock", "Rock"},         {"Country", "Country"},
        {"EDM", "EDM"},           {"Hiphop", "Hiphop"},
        {"Latin", "Latin"},       {"FNF", "FNF"},
        {"Dance", "Dance"},       {"Pop", "Pop"},
        {"Children", "Children"}, {"Classical", "Classical"},
        {"Others", "Others"},
    };
    return tabs;
}

using TabList = std::vector<std::pair<std::string, std::string>>;
ConfigSongData::Tabs ToTabs(const TabList& list) {
    ConfigSongData::Tabs tabs;
    for (const auto& [key, label] : list) tabs[key] = label;
    return tabs;
}

}  // namespace

ConfigSongData::ConfigSongData() : GConfigDataTable("ConfigSongData"), keyValuePairsGerneFilter(BuiltInTabs()) {}

bool ConfigSongData::IsCountryTab(std::string_view key) {
    return key.size() == 2 && std::ranges::all_of(key, [](char c) { return c >= 'A' && c <= 'Z'; });
}

const SongList& ConfigSongData::GetSongListFilter2(const std::string& category_filter) {
    const auto known = filtered_.find(category_filter);
    if (bIsUseCachedFilterList && known != filtered_.end()) return known->second;
    SongList& songs = bIsUseCachedFilterList ? filtered_[category_filter] : uncached_;
    songs = Where([&](ConfigSongDataItem& song) {
        const std::vector<std::string>& genres = song.SongGenres();
        return category_filter == "All" || std::ranges::find(genres, category_filter) != genres.end();
    });
    return songs;
}

void ConfigSongData::ParseDynamicCategoryTabs() {
    const auto& dynamic = Singleton::FeatureConfig().DynamicCategoryTab;
    if (!dynamic.IsEnabled() || dynamic.Config().IsEmpty()) return;
    TabList tabs(keyValuePairsGerneFilter.begin(), keyValuePairsGerneFilter.end());
    for (const CategoryTabInfo& wanted : dynamic.Config().CategoryTabs) {
        std::erase_if(tabs, [&](const auto& tab) { return tab.first == wanted.ID; });
        if (wanted.DisplayText.empty()) continue;
        // Behind the first two, a place is counted without the countries: a player sees one of them at most.
        int place = std::max(wanted.InsertPosition - 1, 0);
        if (place >= 2) {
            place +=
                static_cast<int>(std::ranges::count_if(tabs, [](const auto& tab) { return IsCountryTab(tab.first); }));
        }
        place = std::min(place, static_cast<int>(tabs.size()));
        tabs.insert(tabs.begin() + place, {wanted.ID, wanted.DisplayText});
    }
    keyValuePairsGerneFilter = ToTabs(tabs);
}

const ConfigSongData::Tabs& ConfigSongData::GetFilterSongTab() {
    if (offeredTabs_) return *offeredTabs_;
    ParseDynamicCategoryTabs();
    const std::string country = engine::ToUpper(GeoLocationManager::Instance().GetCountryCode());
    LogV2::Log("ConfigSongData GetFilterSongTab contryCode = " + country);

    const auto& main = ConfigManager::Instance().configSongData();
    ConfigSongData& songs = main ? *main : *this;
    TabList offered;
    for (const auto& [key, label] : keyValuePairsGerneFilter) {
        if (key == "Ramadan" || (IsCountryTab(key) && key != country)) continue;
        if (!songs.GetSongListFilter2(key).empty()) offered.emplace_back(key, label);
    }
    if (country == "JP" && keyValuePairsGerneFilter.Has("Jpop")) {
        std::erase_if(offered, [](const auto& tab) { return tab.first == "Jpop"; });
        if (offered.size() >= 2) offered.insert(offered.begin() + 1, {"Jpop", "Anime/Jpop"});
    }
    return offeredTabs_.emplace(ToTabs(offered));
}

}  // namespace game
