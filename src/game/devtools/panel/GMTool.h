#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Canvas;
class Toggle;
}  // namespace engine

namespace game {

class SVView;

// The developer panel: a main page with tabs full of keys, and pages that some of the keys lead to. It is made when it
// is first opened and stays for the run: see docs/devtools.md.
class GMTool : public engine::Component {
public:
    static GMTool* Instance();  // null until the panel was first opened
    static void Show();         // makes it, if need be

    // --- from data
    engine::Ref<engine::Entity> objShowGM;  // the main page
    engine::Ref<engine::Entity> pages;      // holds those that were opened
    std::vector<engine::Ref<engine::Toggle>> tabs;
    std::vector<engine::Ref<engine::Canvas>> canvases;
    bool isUseGM = true;  // three quick taps on the upper edge open the panel

    void ShowGM(bool isShow);
    bool IsShow() const { return isShow_; }
    void Open() { ShowGM(true); }
    void Back();       // leaves the panel
    void ProcessGM();  // a tap on the upper edge

    // --- pages: templates of resources/templates/devtools, by their names
    void ShowPage(const std::string& name);
    void ClosePage();                       // back to the main page
    bool ShowTab(const std::string& name);  // false: there is none

    void OnGM_AB_Click() { ShowPage("GM_ABTest"); }
    void OnGM_URL_Click() { ShowPage("GM_UrlConfig"); }
    void OnPOToolClicked() { ShowPage("GMProduct"); }
    void ButtonOpenTestAssetBundle_OnClick() { ShowPage("TestAssetBundle"); }
    void OpenParty() { ShowPage("GM_PartyTool"); }
    void ShowTestIngamePopup();
    void OpenAlternateIconPopup() { ShowPage("GMAlternateAppIcon"); }
    void GM_ShowGameplaySupport() { ShowPage("GMGameplay"); }
    void OnGameplayVFXConfigClicked() { ShowPage("GMGameplayVFXToggle"); }
    void OpenNewGameplayPanel() { ShowPage("GMNewGameplay"); }
    void GM_OffSearch() { ShowPage("GMSongListFilter"); }
    void QueryEvent() { ShowPage("QueryEvent"); }
    void GM_ActionLogs() { ShowPage("GM_ActionLogs"); }
    void ShowLogIrons() { ShowPage("AdLog"); }
    void ShowLogLoadingTime() { ShowPage("LoadTimes"); }
    void OnShowConfigTagHashButtonClick() { ShowPage("GMLogTags"); }
    void ToogleShow();  // the console

    DESCRIBED(GMTool, objShowGM, pages, tabs, canvases, isUseGM, Open, Back, ProcessGM, ShowPage, OnGM_AB_Click,
              OnGM_URL_Click, OnPOToolClicked, ButtonOpenTestAssetBundle_OnClick, OpenParty, ShowTestIngamePopup,
              OpenAlternateIconPopup, GM_ShowGameplaySupport, OnGameplayVFXConfigClicked, OpenNewGameplayPanel,
              GM_OffSearch, QueryEvent, GM_ActionLogs, ShowLogIrons, ShowLogLoadingTime, OnShowConfigTagHashButtonClick,
              ToogleShow)

private:
    void OnCreated() override;
    void OnFrame() override;
    void AnswerKeyBack();

    bool isShow_ = false;
    engine::Ref<engine::Entity> page_;  // the open one
    engine::Ref<SVView> behind_;        // the popup that the panel was opened over
    int timePress_ = 0;
    double lastTimePress_ = 0;
};

// The frame of a page of the panel. Its own component stands beside this one and fills it in OnEnabled.
class GMPage : public engine::Component {
public:
    void Back();
    DESCRIBED(GMPage, Back)
};

}  // namespace game
