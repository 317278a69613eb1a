#include "game/app/boot/LazyConfigLoader.h"

#include <fmt/format.h>

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "game/app/GameSettingInitial.h"
#include "game/assets/Resources2.h"
#include "game/assets/files/FileUtilities.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/ABTestManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/app/GameConst.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/config/tables/ConfigArtistDiscovery.h"
#include "game/config/tables/RewardTables.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/FileUtils.h"
#include "game/sdk/GeoLocationManager.h"
#include "game/sdk/LogV2Helper.h"
#include "game/songs/genres/GenreController.h"
#include "game/songs/loading/SongMetadataManager.h"
#include "game/songs/packs/ConfigSongPack.h"
#include "game/songs/packs/PromoteAlbumHelper.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/zrm/KwdConfig.h"
#include "game/songs/zrm/ZrmHelper.h"

namespace game {

// A sheet whose cached copy is current while a preference holds its version.
struct LazyConfigLoader::DataSheet {
    std::string step, label;  // of the steps collected in the log, and of its own line there
    std::string url, localName;
    const char* versionKey;
    int version;
    int GameVersionModel::* builtInVersion;  // null: the game's own copy is no version of this one
    std::function<engine::Task<bool>(std::string)> parse;
    const char* developersKey = nullptr;  // what the developers' page shows when the game's own copy is taken
};

namespace {

using Text = std::optional<std::string>;

constexpr double kSongLook = 0.2, kDataLook = 0.5;  // seconds between two looks at whether it may be parsed

ConfigManager& Tables() { return ConfigManager::Instance(); }
const GameVersionModel& Versions() { return GameSettingInitial::CurrentVersions(); }
std::string Country() { return GeoLocationManager::Instance().GetCountryCode(); }

std::string OptionOr(std::string_view test, std::string otherwise) {
    const std::string data = AbtestController::Instance().GetDataOptionAb(test);
    return data.empty() ? otherwise : data;
}

template <class Table>
bool Install(std::shared_ptr<Table>& place, const std::string& text) {
    auto table = std::make_shared<Table>();
    if (!table->AppendConfigFromData(text)) return false;
    place = std::move(table);
    return true;
}

template <class Table, class Holder>
auto Into(std::shared_ptr<Table> Holder::* place) {
    return [place](const std::string& text) {
        const engine::TaskSource<bool> parsed;
        parsed.Complete(Install(Tables().*place, text));
        return parsed.Task();
    };
}

template <class Table>
void InstallBuiltIn(std::shared_ptr<Table>& place, const std::string& name) {
    if (const Text sheet = engine::TheResources().Read("GameCachedData/" + name)) Install(place, *sheet);
}

engine::Task<bool> ParseSongConfig(std::string text, std::function<void(std::shared_ptr<ConfigSongData>)> install) {
    auto songs = std::make_shared<ConfigSongData>();
    if (SongMetadataManager::HasNamedColumns(text)) songs = SongMetadataManager::ParseConfigSongData(text);
    else if (const bool isParsed = co_await songs->ManualParseDataSequence(std::move(text)); !isParsed) songs = nullptr;
    if (songs) install(songs);
    else LogV2::LogError("Fail to parse Configdata");
    co_return songs != nullptr;
}

engine::Task<Text> Fetch(std::string url) {
    if (url.empty()) co_return Text();
    const auto request = Resources2::Load_Web<std::string>(url);
    co_await request->Done();
    co_return request->isComplete() ? Text(request->dataT) : Text();
}

Text ReadCache(const std::string& name) {
    const std::string copy = DownloadPath(name);
    const Text bytes = FileUtilities::IsFileExist(copy) ? FileUtilities::LoadFile(copy) : Text();
    return bytes ? FileUtilities::DecodeData(*bytes) : Text();
}

std::string MainSongLink() {
    const LinkConfig& links = Tables().GameConfigs().songDataConfigs;
    const std::string first = LazyConfigLoader::GetLinkConfigByCountry(Country(), "AB_SONG_CONFIG3", links,
                                                                       GameConfigModel::DEFAULT_SONG_URL());
    std::string link = OptionOr("AB_SONG_CONFIG4", first);
    const SongSuggestionOption& suggestion = Tables().SongSuggestionOption();
    if (suggestion.isInAbtest && !suggestion.urlSongList.empty()) link = suggestion.urlSongList;
    const AbtestController& tests = AbtestController::Instance();
    LogV2::Log(LogV2Type::LOG_CONFIG, fmt::format("CONFIG SONG: url link with [AB_SONG_CONFIG3][{}]\n{}",
                                                  tests.GetOptionAb("AB_SONG_CONFIG4"), link));
    if (tests.GetOptionAb("AB_CHARTWRIGHT") < 0) return link;
    LogV2::Log(LogV2Type::LOG_CONFIG, "CONFIG SONG: url link with [AB_CHARTWRIGHT]\n" + link);
    return OptionOr("AB_CHARTWRIGHT", link);
}

std::string CountryLink(const LinkConfig& links) {
    const LinkConfig::Data* entry = links.GetDataWithCoutryCode(Country());
    return entry ? entry->url : "";
}

}  // namespace

// ---------------------------------------------------------------- sets of sheets

void LazyConfigLoader::LoadRewardTables() {
    ConfigManager& tables = Tables();
    InstallBuiltIn(tables.configUserLevel, "Noctavia_level_2018_Mar1");
    InstallBuiltIn(tables.config_level_reward, "configLevelReward");
    InstallBuiltIn(tables.config_daily_reward, "configDailyReward");
    InstallBuiltIn(tables.configDailyQuest, "configQuest");
    InstallBuiltIn(tables.CosmeticsShop, "configCosmeticShop");
    if (!tables.GameConfigs().ConfigLevelReward_Link.empty()) OnStep5_4_DownloadConfigLevelReward();
    if (!tables.GameConfigs().ConfigDailyReward_Link.empty()) OnStep5_5_DownloadConfigDailyReward();
    if (!ABTestManager::CosmeticShop().url.empty()) OnStep5_2_DownloadConfigCosmeticShop();
    if (!listConfig.empty()) StartLazyLoading();
}

void LazyConfigLoader::SwitchToNormalMode() {
    IsUsingLazyConfigLoader = true;
    Tables().ClearSongData();
    ZrmHelper::Instance().ClearZrmState();
    OnStep5_1_ConfigSong_real();
    OnStep5_6_DownloadConfigSongPack();
    OnStep5_10_DownloadConfigOnlineSongs();
}

void LazyConfigLoader::LazyDownloadAndParseConfigData() {
    IsUsingLazyConfigLoader = true;
    OnStep5_6_DownloadConfigSongPack();
    OnStep5_10_DownloadConfigOnlineSongs();
    OnStep5_13_ArtistDiscoveryConfig();
    if (ABTestManager::EnableCosmeticShop()) OnStep5_2_DownloadConfigCosmeticShop();
}

void LazyConfigLoader::OnFrame() {
    if (!isStartLazy || !std::ranges::all_of(listConfig, [](const auto& step) { return step.second.Done(); })) return;
    const bool wasAwaited = std::exchange(IsUsingLazyConfigLoader, false);
    isStartLazy = false;
    listConfig.clear();
    if (wasAwaited) NextLazyParseConfig();
}

// ---------------------------------------------------------------- the sheets

void LazyConfigLoader::OnStep5_1_ConfigSong_real() {
    const KwdConfig& service = ABTestManager::ABTestKwd();
    DownloadSongConfig("Step5_1_ConfigSong_real", service.enable ? service.urlMainSong : MainSongLink(),
                       service.enable ? service.versionMain : Versions().ConfigSongData_Version, "GM_SONG_CONFIG",
                       [](auto songs) { Tables().SetConfigSongData(songs); });
}

void LazyConfigLoader::OnStep5_9_DownloadConfigGenreSong() {
    const std::string url = OptionOr("AB_TAB_GENRE_V2", GenreController::CurrentGenreConfig().genre_song_url);
    if (url.empty()) return Tables().SetConfigGenreSong(std::make_shared<ConfigSongData>());
    DownloadSongConfig("Step5_9_DownloadConfigGenreSong", url, Versions().ConfigGenreSong_Version, "GM_GENRE_SONG",
                       [](auto songs) { Tables().SetConfigGenreSong(songs); });
}

void LazyConfigLoader::OnStep5_10_DownloadConfigOnlineSongs() {
    LogV2::Log(LogV2Type::LOG_CONFIG, "Step5_10: DownloadConfigOnlineSongs");
    const std::string url =
        OptionOr("AB_VIP_CHOOSE_SONG_ONLINE", Tables().GameConfigsFrb().defaultConfig.new_online_song_url);
    if (url.empty()) {
        LogV2::Log(LogV2Type::LOG_CONFIG, "OnlineSong url is NULL! ----> SKIP to Step6");
        return Tables().SetConfigOnlineSong(std::make_shared<ConfigSongData>());
    }
    DownloadSongConfig("Step5_10_DownloadConfigOnlineSongs", url, Versions().ConfigOnlineSong_Version,
                       "GM_CONFIG_ONLINE_SONG", [](auto songs) { Tables().SetConfigOnlineSong(songs); });
}

void LazyConfigLoader::OnStep5_2_DownloadConfigCosmeticShop() {
    const ABCosmeticShop shop = ABTestManager::CosmeticShop();
    const std::string name = GetLocalFileName(shop.url, shop.version);
    DownloadConfig({"Step5_2_DownloadConfigCosmeticShop", "CONFIG COSMETIC SHOP " + name, shop.url, name,
                    GameConst::PREF_CONFIG_COSMETIC_SHOP_VERSION, shop.version,
                    &GameVersionModel::ConfigCosmeticShop_version, Into(&ConfigManager::CosmeticsShop)});
}

void LazyConfigLoader::OnStep5_4_DownloadConfigLevelReward() {
    const GameConfigModel& config = Tables().GameConfigs();
    DownloadConfig({"Step5_4_DownloadConfigLevelReward", "CONFIG LEVEL REWARD", config.ConfigLevelReward_Link,
                    config.FILE_LOCAL_CONFIG_LEVEL_REWARD, GameConst::PREF_CONFIG_LEVEL_REWARD_VERSION,
                    Versions().ConfigLevelReward_version, &GameVersionModel::ConfigLevelReward_version,
                    Into(&ConfigManager::config_level_reward)});
}

void LazyConfigLoader::OnStep5_5_DownloadConfigDailyReward() {
    const GameConfigModel& config = Tables().GameConfigs();
    DownloadConfig({"Step5_5_DownloadConfigDailyReward", "CONFIG DAILY REWARD", config.ConfigDailyReward_Link,
                    config.FILE_LOCAL_CONFIG_DAILY_REWARD, GameConst::PREF_CONFIG_DAILY_REWARD_VERSION,
                    Versions().ConfigDailyReward_version, &GameVersionModel::ConfigDailyReward_version,
                    Into(&ConfigManager::config_daily_reward)});
}

void LazyConfigLoader::OnStep5_6_DownloadConfigSongPack() {
    const KwdConfig& service = ABTestManager::ABTestKwd();
    std::string url = CountryLink(Tables().GameConfigs().songPackDataConfigs);
    if (std::string promoted = PromoteAlbumHelper::SheetUrl(); !promoted.empty()) url = std::move(promoted);
    if (service.enable) url = service.urlSongpack;
    const int version = service.enable ? service.versionPack : Versions().ConfigUserSongPack_Version;
    DownloadConfig({"Step5_6_DownloadConfigSongPack", "CONFIG SONG PACK", url, GetLocalFileName(url, version),
                    GameConst::PREF_CONFIG_SONGPACK_VERSION, version,
                    service.enable ? nullptr : &GameVersionModel::ConfigUserSongPack_Version,
                    Into(&ConfigManager::configSongPack), "GM_SONGPACK_CONFIG"});
}

void LazyConfigLoader::OnStep5_13_ArtistDiscoveryConfig() {
    const KwdConfig& service = ABTestManager::ABTestKwd();
    const std::string url =
        service.enable ? service.urlArtist : CountryLink(Tables().GameConfigs().artistDiscoveryConfigs);
    const int version = service.enable ? service.versionArtist : Versions().ConfigArtistDiscovery_Version;
    DownloadConfig({"Step5_13_ArtistDiscoveryConfig", "Step5_13: ArtistDiscoveryConfig", url,
                    GetLocalFileName(url, version), GameConst::PREF_ARTIST_DISCOVEY_VERSION, version,
                    service.enable ? nullptr : &GameVersionModel::ConfigArtistDiscovery_Version,
                    Into(&ConfigManager::configArtistDiscovery), "GM_ARTIST_CONFIG"});
}

// ---------------------------------------------------------------- where a sheet comes from

std::string LazyConfigLoader::GetLinkConfigByCountry(const std::string& countryCode, std::string_view abTestName,
                                                     const LinkConfig& countryConfig, std::string defaultURL) {
    const LinkConfig::Data* entry = countryConfig.GetDataWithCoutryCode(countryCode);
    return OptionOr(abTestName, entry ? entry->url : std::move(defaultURL));
}

std::string LazyConfigLoader::GetLocalFileName(std::string_view url, int version) {
    return FileNameInUrl(url, std::to_string(version));
}

Text LazyConfigLoader::GetLocalData(const std::string& nameFile, const std::string& GM_Name) {
    const std::string name = engine::Replace(nameFile, ".txt", "");
    if (const Text cached = ReadCache(name)) {
        if (!cached->empty()) return cached;
        LogV2::LogWarning("Invalid local cached data: " + name);
    }
    engine::ThePreferences().SetText(GM_Name, name);
    const Text builtIn = engine::TheResources().Read("GameJSONData/" + name);
    if (!builtIn) return {};
    const std::string text = FileUtilities::DecodeData(*builtIn);
    if (text.empty()) LogV2::LogWarning("Invalid embed data in Resources: " + name);
    return text.empty() ? Text() : text;
}

void LazyConfigLoader::DownloadConfig(DataSheet sheet) {
    engine::Preferences& preferences = engine::ThePreferences();
    const Text builtInSheet =
        sheet.builtInVersion ? engine::TheResources().Read("GameCachedData/" + sheet.localName) : Text();
    if (builtInSheet) {
        const int builtIn = GameSettingInitial::BuiltInVersions().*sheet.builtInVersion;
        const std::string copy = DownloadPath(sheet.localName);
        if (!FileUtilities::IsFileExist(copy) || preferences.Int(sheet.versionKey, -1) < builtIn) {
            FileUtilities::SaveFile(*builtInSheet, copy);
            preferences.SetInt(sheet.versionKey, builtIn);
            if (sheet.developersKey) preferences.SetText(sheet.developersKey, sheet.localName);
        }
    }
    LogV2::Log(LogV2Type::LOG_CONFIG, sheet.label + ": url link with \n" + sheet.url);
    const bool isCurrent = preferences.Int(sheet.versionKey, -1) == sheet.version;
    Register({sheet.step, sheet.url, sheet.localName, isCurrent ? ReadCache(sheet.localName) : Text(), sheet.parse,
              sheet.versionKey, sheet.version});
}

void LazyConfigLoader::DownloadSongConfig(std::string step, std::string url, int version, const char* preference,
                                          std::function<void(std::shared_ptr<ConfigSongData>)> install) {
    const std::string name = GetLocalFileName(url, version);
    Register({std::move(step), std::move(url), name, GetLocalData(name, preference),
              [install](std::string text) { return ParseSongConfig(std::move(text), install); }});
}

void LazyConfigLoader::Register(StepConfig step) {
    LogV2::LogAppend(step.StepName);
    const std::string name = step.StepName;
    listConfig[name] = Run(std::move(step));
}

// ---------------------------------------------------------------- and how it becomes a table

// A data sheet that makes no sense is downloaded once more; a song sheet, and what cannot be had, is given up at once.
engine::Task<> LazyConfigLoader::Run(StepConfig step) {
    bool isLocal = step.urlData.has_value();
    Text text = isLocal ? step.urlData : co_await Fetch(step.configURL);
    bool isParsed = text && co_await Parse(step, *text);
    if (text && !isParsed && !step.IsSongs()) {
        isLocal = false;
        text = co_await Fetch(step.configURL);
        isParsed = text && co_await Parse(step, *text);
    }
    if (!isParsed) {
        co_return LogV2::LogWarning("Could not re download and reparse data, escape here, " + step.StepName + " url " +
                                    step.configURL);
    }
    if (isLocal && !step.IsSongs()) co_return;
    if (FileUtilities::SaveFile(FileUtilities::EncodeData(*text), DownloadPath(step.localName)) && !step.IsSongs()) {
        engine::ThePreferences().SetInt(step.versionNamePref, step.versionID);
        engine::ThePreferences().Save();
    }
    LogV2::Log(LogV2Type::LOG_CONFIG, "Finish Parse: " + step.StepName);
}

engine::Task<bool> LazyConfigLoader::Parse(StepConfig step, std::string text) {
    co_await engine::NextFrame();
    while (!isStartLazy || isBusyParse) co_await engine::UnscaledSeconds(step.IsSongs() ? kSongLook : kDataLook);
    isBusyParse = true;
    const engine::Task<bool> parsing = step.parse(std::move(text));
    co_await engine::Until([&] { return parsing.Done(); });
    isBusyParse = false;
    co_return !parsing.Failed() && parsing.Result();
}

}  // namespace game
