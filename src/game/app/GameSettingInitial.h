#pragma once
#include "game/config/app/GameVersionModel.h"
#include "game/config/app/LinkConfig.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

struct GameConfigModel;

struct ConfigCallBack {
    bool result = false;
    std::string data = {};
    bool isLocal = false;
};
// One configuration text: the data folder's while that is of the right version or there is no network, else the
// server's, which is then kept.
engine::Task<ConfigCallBack> DownloadGameConfig(bool isSameVersion, std::string localLink, std::string remoteLink);

// The game's constants and the versions of its configuration: two enciphered files that the game comes with
// (tools/config makes them), and their copies in the data folder, which newer ones replace.
class GameSettingInitial : public SingletonMonoDontDestroy<GameSettingInitial> {
public:
    static constexpr const char* GAME_CONFIG_FILE = "29803661617";
    static constexpr const char* GAME_VERSION_DATA_FILE = "31217175";

    static constexpr int softLimitMB = 40, hardLimitMB = 20;  // of free storage: below them a warning, and no start

    // --- from config/buildsetting
    std::string configFileURL, gameVersionFileURL;
    bool bDevMode = false, bIsUseTestSongList = false;

    // --- what is in force
    static const GameVersionModel& CurrentVersions();
    static GameVersionModel BuiltInVersions();
    static void LoadLocalGameVersions();      // takes both files that the game comes with
    static void LoadLocalGameVersionsData();  // takes the versions of its plain table instead, and keeps them

    // --- the copies in the data folder
    void LoadLocalFirst();  // makes them from the files that the game comes with, unless they are as new
    static void SaveGameConfigData();
    static void SaveGameVersionsData();
    static void LoadGameConfigDataFromLocal();  // puts it in force
    void GetOldVersionGame();                   // reads only what VersionOldLocal tells

    // Takes the addresses of songs and levels out of a configuration before another is read over it, and puts them
    // back.
    struct SheetLinks {
        std::vector<LinkConfig::Data> songList, levelList;
    };
    static SheetLinks ClearConfigBeforeOverWrite(GameConfigModel& model);
    static void CheckImportDataConfigs(GameConfigModel& model, SheetLinks links);

    // --- newer ones from the server, for developers' tools; the boot does not ask
    // Both answer with an error for the player, or with none when there is something to go on with.
    engine::Task<std::string> RefreshGameVersionsData();
    struct Refreshed {
        bool isCurrent = false;
        std::string error = {};
    };
    engine::Task<Refreshed> RefreshGameConfigData();

    // --- a phone whose storage is full
    static engine::Task<std::string> ShowPopUpStorage();  // over when the player goes to the phone's settings
    static void GoAndroidSetting();

    // --- fonts, by their families' names
    std::string alphabetFont = "Manrope", defaultBoldFont = "Manrope";
    std::string japanFont = "Noto Sans CJK JP", koreanFont = "Noto Sans CJK KR", chineseFont = "Noto Sans CJK SC";
    void SetupGameFont(std::string_view language) const;  // tells every TextTov

    const GameVersionModel& VersionFromResource() const { return versionFromResource_; }
    const GameVersionModel& VersionOldLocal() const { return versionOldLocal_; }
    DESCRIBED(GameSettingInitial)

private:
    void OnCreated() override;
    GameVersionModel versionFromResource_, versionOldLocal_;
};

}  // namespace game
