#pragma once
#include "engine/scene/Entity.h"

namespace engine {
class TextField;
}

namespace game {

class GMSwitchKey;

// The switches of the developer panel. Most are kept in the preferences and read by the game at its next chance.
class GMSwitches : public engine::Component {
public:
    engine::Ref<GMSwitchKey> devModeBtnText, testSongListBtnText, enableAppHarbrDebugText, chinaText,
        customSongListURLButtonText, showGMText, battleModeText, testBannerBtnText, testEnvironmentText,
        cachedSongBtnText, toggleFPSText, graphText;
    engine::Ref<engine::TextField> customSongListURLInputField, inputServerRanking;
    engine::Ref<engine::Entity> objFPS;

    void GM_ToggleDevMode();
    void GM_ToggleTestSongList();
    void GM_ToggleAppHarbrDebug();
    void GM_ToggleShowGMOnStart();
    void GM_ToggleBattleModeServer();
    void ButtonToggleTestBanner_OnClick();
    void GM_ToggleCustomSongListURL();
    void CachedSongs_OnClick();
    void GM_ToggleFPS();
    void GM_OffFPS() const;  // the text along the upper edge
    void ToggleGraph();
    void GM_ToggleRankServer();  // the first press lets the address be edited, the second keeps it
    // These end the game.
    void GM_ToggleChinaConfig();
    void ButtonTestEnvironment_OnClick();

    DESCRIBED(GMSwitches, devModeBtnText, testSongListBtnText, enableAppHarbrDebugText, chinaText,
              customSongListURLButtonText, showGMText, battleModeText, testBannerBtnText, testEnvironmentText,
              cachedSongBtnText, toggleFPSText, graphText, customSongListURLInputField, inputServerRanking, objFPS,
              GM_ToggleDevMode, GM_ToggleTestSongList, GM_ToggleAppHarbrDebug, GM_ToggleShowGMOnStart,
              GM_ToggleBattleModeServer, ButtonToggleTestBanner_OnClick, GM_ToggleCustomSongListURL,
              CachedSongs_OnClick, GM_ToggleFPS, GM_OffFPS, ToggleGraph, GM_ToggleRankServer, GM_ToggleChinaConfig,
              ButtonTestEnvironment_OnClick)

private:
    void OnFirstFrame() override;
    void Flip(const char* key);
    void Refresh() const;
};

}  // namespace game
