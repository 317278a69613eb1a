#pragma once
#include "game/app/GameVersionModel.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

// The game's constants and the versions of its configuration: two enciphered files that the game comes with
// (tools/config makes them), and their copies in the data folder, which newer ones replace.
class GameSettingInitial : public SingletonMono<GameSettingInitial> {
public:
    static constexpr const char* GAME_CONFIG_FILE = "29803661617";
    static constexpr const char* GAME_VERSION_DATA_FILE = "31217175";

    static void LoadLocalGameVersions();  // puts what the game came with in force
    void LoadLocalFirst();                // copies it to the data folder, unless that has it

    // What is in force, to the data folder and back
    static void SaveGameConfigData();
    static void LoadGameConfigDataFromLocal();
    static void SaveGameVersionsData();
    void GetOldVersionGame();

    // --- fonts, by their families' names
    std::string alphabetFont = "Manrope", defaultBoldFont = "Manrope";
    std::string japanFont = "Noto Sans CJK JP", koreanFont = "Noto Sans CJK KR", chineseFont = "Noto Sans CJK SC";
    void SetupGameFont(std::string_view language) const;  // tells every TextTov

    const GameVersionModel& VersionFromResource() const { return versionFromResource_; }
    const GameVersionModel& VersionOldLocal() const { return versionOldLocal_; }
    DESCRIBED(GameSettingInitial)

private:
    GameVersionModel versionFromResource_, versionOldLocal_;
};

}  // namespace game
