#include "game/app/GameSettingInitial.h"

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "game/app/GameConfigModel.h"
#include "game/app/GameConst.h"
#include "game/assets/files/FileUtilities.h"
#include "game/config/ConfigManager.h"
#include "game/ui/text/TextTov.h"

namespace game {
namespace {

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
    if (data) FileUtilities::SerializeObjectToFile(*data, file, Password());
}
GameVersionModel OrNew(const std::shared_ptr<GameVersionModel>& versions) {
    return versions ? *versions : GameVersionModel();
}

}  // namespace

void GameSettingInitial::LoadLocalGameVersions() {
    ConfigManager& manager = ConfigManager::Instance();
    manager.versionsData = ReadBuiltIn<GameVersionModel>(GAME_VERSION_DATA_FILE);
    manager.configs = ReadBuiltIn<GameConfigModel>(GAME_CONFIG_FILE);
    if (!manager.configs) manager.configs = std::make_shared<GameConfigModel>();
    manager.configs->SCORE_PERFECT = 5;  // scores of all players compare
}

void GameSettingInitial::LoadLocalFirst() {
    versionFromResource_ = OrNew(ReadBuiltIn<GameVersionModel>(GAME_VERSION_DATA_FILE));
    GetOldVersionGame();
    engine::Preferences& preferences = engine::ThePreferences();
    const bool isOld = versionOldLocal_.config < versionFromResource_.config;
    if (isOld || !FileUtilities::IsFileExist(GAME_CONFIG_FILE) ||
        preferences.Int(GameConst::PREF_CONFIG_GAME_MODEL, -1) == -1) {
        FileUtilities::SaveFileFromResources(GAME_VERSION_DATA_FILE);
        FileUtilities::SaveFileFromResources(GAME_CONFIG_FILE);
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

void GameSettingInitial::SetupGameFont(std::string_view language) const {
    const auto is = [name = engine::ToLower(language)](const char* part) { return name.find(part) != name.npos; };
    const std::string& font = is("japanese")  ? japanFont
                              : is("korean")  ? koreanFont
                              : is("chinese") ? chineseFont
                                              : alphabetFont;
    TextTov::currentFont() = font;
    for (TextTov* text : engine::TheWorld().FindAll<TextTov>()) text->OnChangeFont(font);
}

}  // namespace game
