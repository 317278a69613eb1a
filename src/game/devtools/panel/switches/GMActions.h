#pragma once
#include "engine/scene/Component.h"

namespace engine {
class TextField;
}

namespace game {

class AnyFeature;
class FeatureConfig;

// What the keys of the developer panel do at once: gifts, cheats, wipes, and reports to the log.
class GMActions : public engine::Component {
public:
    engine::Ref<engine::TextField> inputField;  // the command line

    void Command() const;
    void Run(const std::string& line) const;  // a command line, whose answer goes to the log

    void GM_Coin() const;
    void GM_Diamond() const;
    void GM_Exp() const;
    void GM_MaxLevel() const;
    void GM_Auto() const;
    void GM_ChangeZrmServer() const;   // the staging server of the content service
    void GM_ChangeZrmTestApp() const;  // its live one

    void CheatBoost() const;
    void CheatQuest() const;
    void AddStickerPoint() const;
    void ForceEndWeeklyChallenge() const;
    void SongRace() const;
    void ButtonSkipTutorial_OnClick() const;
    void ResetAppShortCutsData() const;
    // These end the game.
    void CheatFirstDate() const;
    void ClearTourdata() const;
    void GM_ClearAllData() const;

    void PrintRemoteConfig() const;
    static std::vector<std::string> GetFeatureConfigKeys(const FeatureConfig& features);
    void GM_PrintTOVID() const;
    void GM_CheckAdsNetwork() const;
    void LaunchAppHarbrDashboard() const;

    DESCRIBED(GMActions, inputField, Command, Run, GM_Coin, GM_Diamond, GM_Exp, GM_MaxLevel, GM_Auto,
              GM_ChangeZrmServer, GM_ChangeZrmTestApp, CheatBoost, CheatQuest, AddStickerPoint, ForceEndWeeklyChallenge,
              SongRace, ButtonSkipTutorial_OnClick, ResetAppShortCutsData, CheatFirstDate, ClearTourdata,
              GM_ClearAllData, PrintRemoteConfig, GM_PrintTOVID, GM_CheckAdsNetwork, LaunchAppHarbrDashboard)
};

}  // namespace game
