/*
 * Gets the game's version table and its config from the built-in resources, the saved files or the
 * server, and keeps the current ones in ConfigManager. The preference PREF_CONFIG_GAME_MODEL holds
 * the version of the saved config, and RefreshGameConfigData downloads a new one when it differs
 * from the current version table. RefreshGameVersionsData therefore has to finish first if a new
 * version on the server is to be noticed. Failed downloads leave the records in memory as they
 * were. The class also asks for free storage and sets the font for a language.
 */
#include "game/app/GameSettingInitial.h"

#include "engine/base/DateTime.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/host/App.h"
#include "engine/host/Device.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/assets/downloads/AssetDownloader.h"
#include "game/assets/downloads/DownloadFileUtil.h"
#include "game/assets/files/FileUtilities.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/app/GameConst.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/player/PlayerDataService.h"
#include "game/player/device/BuildSetting.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/text/TextTov.h"
#include "game/ui/views/MessageBoxDataModel.h"
#include "platform/intents/Intent.h"

namespace game {
namespace {

// Built-in and saved files are read with the same key, so it has to fit both the files that ship
// with the game and those saved by earlier runs.
std::string Password() { return GameConst::GetOldEncryptionKey(); }

// Null without such a file, and for one that makes no sense
template <class T>
std::shared_ptr<T> ReadBuiltIn(const std::string& file) {
    return FileUtilities::DeserializeObjectFromResource<T>(file, Password());
}
template <class T>
std::shared_ptr<T> ReadSaved(const std::string& file) {
    return FileUtilities::DeserializeObjectFromFile<T>(file, Password());
}
template <class T>
void Save(const std::shared_ptr<T>& data, const std::string& file) {
    // Without data the file on disk stays as it is.
    if (data) FileUtilities::SerializeObjectToFile(*data, file, Password());
}
GameVersionModel OrNew(const std::shared_ptr<GameVersionModel>& versions) {
    return versions ? *versions : GameVersionModel();
}

void Say(const std::string& text) { LogV2::Log("log_config", text); }

template <class T>
std::shared_ptr<T> Parse(std::string_view json) {
    auto record = std::make_shared<T>();
    // One reported error discards the whole record, so callers never work with a half-filled one.
    return engine::ReadJson(*record, json, engine::kReplacingJson).empty() ? record : nullptr;
}

}  // namespace

engine::Task<ConfigCallBack> DownloadGameConfig(bool isSameVersion, std::string localLink, std::string remoteLink) {
    const std::string local = FileUtilities::DecodeData(FileUtilities::LoadFile(localLink).value_or(""));
    // The saved text is enough when the version is unchanged, and it is all there is without a
    // connection. In the second case it may be empty, and the result then reports failure.
    if ((isSameVersion && !local.empty()) || !DeviceUtils::HasInternet()) {
        co_return ConfigCallBack{!local.empty(), local, !local.empty()};
    }
    Say("Download file config :" + remoteLink);
    const engine::WebRequestRef answer = co_await DownloadFileUtil::OnDownloadFile({.url = remoteLink, .maxRetry = 3});
    // Clearing comes before the check so that it also happens after a failed download.
    DownloadFileUtil::ClearWWW(remoteLink);
    if (!answer) {
        Say("Fail To downloaded from server");
        co_return ConfigCallBack{};
    }
    // The text is encoded here because the next call decodes what it loads from this path.
    FileUtilities::SaveFile(FileUtilities::EncodeData(answer->Text()), localLink);
    co_return ConfigCallBack{true, answer->Text(), false};
}

void GameSettingInitial::OnCreated() {
    BuildSetting build;
    // Without the resource an empty object is parsed, and the fields keep the defaults of
    // BuildSetting.
    engine::ReadJson(build, engine::TheResources().Read("config/buildsetting", ".json").value_or("{}"));
    configFileURL = build.configUrl;
    gameVersionFileURL = build.gameVersionUrl;
    bDevMode = build.isDevMode || PlayerDataService::GetDevMode();
    bIsUseTestSongList = PlayerDataService::IsUseTestSongList();
}

GameVersionModel GameSettingInitial::BuiltInVersions() {
    return OrNew(ReadBuiltIn<GameVersionModel>(GAME_VERSION_DATA_FILE));
}

// Falls back to the built-in table when none is loaded, and stores it, so RefreshGameVersionsData
// afterwards counts as having versions and reports no error. The reference lasts only until
// versionsData is replaced; copy what is needed before waiting on a task.
const GameVersionModel& GameSettingInitial::CurrentVersions() {
    std::shared_ptr<GameVersionModel>& versions = ConfigManager::Instance().versionsData;
    if (!versions) versions = std::make_shared<GameVersionModel>(BuiltInVersions());
    return *versions;
}

void GameSettingInitial::LoadLocalGameVersions() {
    ConfigManager& manager = ConfigManager::Instance();
    manager.versionsData = ReadBuiltIn<GameVersionModel>(GAME_VERSION_DATA_FILE);
    manager.configs = ReadBuiltIn<GameConfigModel>(GAME_CONFIG_FILE);
    if (!manager.configs) manager.configs = std::make_shared<GameConfigModel>();
    // Set after loading, so a value in the config file has no effect.
    manager.configs->SCORE_PERFECT = 5;  // scores of all players compare
}

void GameSettingInitial::LoadLocalFirst() {
    versionFromResource_ = BuiltInVersions();
    // The saved table has to be read before the copying below, which would overwrite the old
    // version number.
    GetOldVersionGame();
    engine::Preferences& preferences = engine::ThePreferences();
    // With 41 saved and 42 built in, the built-in files replace the saved ones; with 43 saved, for
    // instance after a download, the saved ones stay. The preference gives -1 when no config
    // version was ever noted, which also leads to a copy.
    const bool isOld = versionOldLocal_.config < versionFromResource_.config;
    if (isOld || !FileUtilities::IsFileExist(GAME_CONFIG_FILE) ||
        preferences.Int(GameConst::PREF_CONFIG_GAME_MODEL, -1) == -1) {
        FileUtilities::SaveFileFromResources(GAME_VERSION_DATA_FILE);
        FileUtilities::SaveFileFromResources(GAME_CONFIG_FILE);
        // The number is stored along with the two files, so that the next comparison describes the
        // config that is really on disk.
        preferences.SetInt(GameConst::PREF_CONFIG_GAME_MODEL, versionFromResource_.config);
        preferences.SetText("GM_GAME_CONFIG", "RESOURCE");
    }
    preferences.Save();
}

void GameSettingInitial::SaveGameConfigData() { Save(ConfigManager::Instance().configs, GAME_CONFIG_FILE); }
void GameSettingInitial::LoadGameConfigDataFromLocal() {
    ConfigManager::Instance().configs = ReadSaved<GameConfigModel>(GAME_CONFIG_FILE);
}
void GameSettingInitial::SaveGameVersionsData() {
    Save(ConfigManager::Instance().versionsData, GAME_VERSION_DATA_FILE);
}
void GameSettingInitial::GetOldVersionGame() {
    versionOldLocal_ = OrNew(ReadSaved<GameVersionModel>(GAME_VERSION_DATA_FILE));
}

void GameSettingInitial::LoadLocalGameVersionsData() {
    const auto table = engine::TheResources().Read("Android_noctavia_config_2018May2");
    // If the table is missing or cannot be parsed, the versions in memory stay and are the ones
    // saved below.
    if (auto versions = table ? Parse<GameVersionModel>(*table) : nullptr) {
        ConfigManager::Instance().versionsData = std::move(versions);
    }
    SaveGameVersionsData();
}

// Takes both link lists out of the model and leaves them empty. CheckImportDataConfigs puts them
// back and replaces whatever the model received in between, so the two calls belong around the
// same change.
GameSettingInitial::SheetLinks GameSettingInitial::ClearConfigBeforeOverWrite(GameConfigModel& model) {
    return {std::exchange(model.songDataConfigs.listData, {}), std::exchange(model.levelDataConfigs.listData, {})};
}
void GameSettingInitial::CheckImportDataConfigs(GameConfigModel& model, SheetLinks links) {
    model.songDataConfigs.listData = std::move(links.songList);
    model.levelDataConfigs.listData = std::move(links.levelList);
}

// The result is an error text, empty when the game can go on. That includes a failed download as
// long as some version table was in memory at the start; the failure is then only logged.
engine::Task<std::string> GameSettingInitial::RefreshGameVersionsData() {
    const bool hasVersions = ConfigManager::Instance().versionsData != nullptr;
    const auto goOnWithout = [hasVersions](const std::string& error, const char* why) {
        Say("FILE VERSION: " + (hasVersions ? std::string(why) : error));
        return hasVersions ? "" : error;
    };
    if (!DeviceUtils::HasInternet()) {
        co_return goOnWithout("Fail to initial game version file",
                              "Can not connect to the Internet, using local game version data");
    }
    Say("FILE VERSION: url link: " + gameVersionFileURL);
    const AssetDownloader::Result answer = co_await AssetDownloader::DownloadAsset(gameVersionFileURL, 15);
    if (!answer.error.empty()) {
        co_return goOnWithout("Error trying to download game versions data \n " + answer.error,
                              "Failed to download game versions data from the Internet, using local");
    }
    Say("FILE VERSION: Successfully download game versions from the internet");
    const auto versions = Parse<GameVersionModel>(answer.body);
    if (!versions) {
        Say("Could not de-serialize game version data downloaded from server");
        co_return goOnWithout("Error trying to parse game version data \n ",
                              "Failed to download game version data from the Internet, using local game version");
    }
    // The new table goes into ConfigManager first, because SaveGameVersionsData writes what it
    // finds there.
    ConfigManager::Instance().versionsData = versions;
    Say("FILE VERSION: Save file version data: " + std::to_string(versions->config));
    SaveGameVersionsData();
    co_return "";
}

engine::Task<GameSettingInitial::Refreshed> GameSettingInitial::RefreshGameConfigData() {
    engine::Preferences& preferences = engine::ThePreferences();
    // Copied as a number, so it stays the same during the download and is the version noted at the
    // end.
    const int version = CurrentVersions().config;
    const auto saved =
        FileUtilities::IsFileExist(GAME_CONFIG_FILE) ? ReadSaved<GameConfigModel>(GAME_CONFIG_FILE) : nullptr;
    // The saved config is put to use even if its version is old, so that there is something to
    // play with when the download fails.
    if (saved) ConfigManager::Instance().configs = saved;
    // With 42 noted and 42 in the version table nothing is downloaded; with 41 noted the config is
    // fetched again.
    if (saved && preferences.Int(GameConst::PREF_CONFIG_GAME_MODEL) == version) {
        Say("FILE CONFIG: Config Model is same Version not need to download new: ");
        co_return Refreshed{true};
    }
    if (!DeviceUtils::HasInternet()) {
        Say("FILE CONFIG: Fail to load configuration file");
        co_return Refreshed{false, "Fail to load configuration file"};
    }
    Say("FILE CONFIG: download with url: " + configFileURL);

    const auto now = static_cast<std::int64_t>(engine::DateTime::UtcNow().UnixSeconds());
    const std::string url = configFileURL + "?t=" + std::to_string(now);  // past every cache on the way
    const engine::WebRequestRef answer = co_await DownloadFileUtil::OnDownloadFile({.url = url, .maxRetry = 3});
    DownloadFileUtil::ClearWWW(url);
    if (answer) preferences.SetText("GM_GAME_CONFIG", configFileURL);
    const auto config = answer ? Parse<GameConfigModel>(answer->Text()) : nullptr;
    if (!config) {
        if (answer) Say("FILE CONFIG: Could not de-serialize game data downloaded from server:");
        Say("FILE CONFIG: Failed to download game data from the Internet, using local game config");
        co_return Refreshed{};
    }
    Say("Successfully Downloaded gameconfig: " + std::to_string(answer->Text().size()) + " bytes");
    ConfigManager::Instance().configs = config;
    // The limit is divided by 1024 to reach the unit of the device's value: a limit of 51200
    // becomes 50, so 50 free stops here and 51 goes on. The new config is then in memory, but
    // neither it nor its version is saved, and the next refresh downloads it again.
    if (config->IS_CHECK_HARDDISK && config->freeStorageForContinue / 1024 >= engine::TheDevice().freeStorage) {
        co_return Refreshed{false, co_await ShowPopUpStorage()};
    }
    Say("FILE CONFIG: Save file susscess:");
    SaveGameConfigData();
    // The version is noted after the file is written. If the game ends between the two, the old
    // number remains and causes one more download instead of passing off an old file as new.
    preferences.SetInt(GameConst::PREF_CONFIG_GAME_MODEL, version);
    preferences.Save();
    co_return Refreshed{true};
}

engine::Task<std::string> GameSettingInitial::ShowPopUpStorage() {
    using LocalizationData::Get;
    // The task ends only when the player chooses the settings button, which completes it with the
    // error text; the other button quits the game. The button's function holds its own copy of the
    // source, since this method returns while the popup is still open.
    const engine::TaskSource<std::string> error;
    MessageBoxDataModel notice(
        Get("storage.full"), Get("storage.exit"), [] { engine::TheApp().Quit(); }, Get("storage.settings"),
        [error] {
            error.Complete(Get("354"));
            GoAndroidSetting();
        },
        Get("storage.title"));
    // The back key does nothing, as closing the popup that way would leave the caller waiting for
    // an answer.
    notice.keyBack = [] {};
    SceneManager::OpenPopup(Scenes::MessageBoxPopupNew, notice);
    AnalyticsHelper::LogNormalAnalytic("Loadconfig_fulldisk_popup");
    return error.Task();
}

void GameSettingInitial::GoAndroidSetting() {
    platform::StartActivity({.action = "android.settings.SETTINGS", .category = "android.intent.category.DEFAULT"});
}

void GameSettingInitial::SetupGameFont(std::string_view language) const {
    // Matching a part of the lower-case name lets "Chinese (Simplified)" and "Chinese
    // (Traditional)" share one font. A language that matches none of the three, such as Hindi,
    // gets alphabetFont.
    const auto is = [name = engine::ToLower(language)](const char* part) { return name.find(part) != name.npos; };
    const std::string& font = is("japanese")  ? japanFont
                              : is("korean")  ? koreanFont
                              : is("chinese") ? chineseFont
                                              : alphabetFont;
    // The shared value is for texts that look up the font later; those already in the world are
    // told one by one.
    TextTov::currentFont() = font;
    for (TextTov* text : engine::TheWorld().FindAll<TextTov>()) text->OnChangeFont(font);
}

}  // namespace game
