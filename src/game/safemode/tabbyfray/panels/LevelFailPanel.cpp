#include "game/safemode/tabbyfray/panels/LevelFailPanel.h"

#include "engine/ui/Image.h"
#include "game/safemode/tabbyfray/panels/GoHome.h"
#include "game/safemode/tabbyfray/panels/LevelWinPanel.h"
#include "game/safemode/tabbyfray/sound/MusicMgr.h"

namespace game::tabbyfray {

void LevelFailPanel::ShowMe() {
    Owner().SetActive(true);
    MusicMgr::Instance().PlayBKMusic("Audio_Lose!", true);
    LevelWinPanel::ShowPicture(GetControl<engine::Image>("ImgFail"), false);
    SetText("TxtFail", 10511);
    SetText("TxtAgain", 10514);
    SetText("TxtMap", 10203);
    ShowControl("CatLeft", true);
    ShowControl("CatRight", true);
}
void LevelFailPanel::HideMe() {
    ShowControl("CatLeft", false);
    ShowControl("CatRight", false);
    MusicMgr::Instance().StopBKMusic(false);
    Owner().SetActive(false);
}
void LevelFailPanel::ClickBtn(std::string btnName) {
    if (btnName == "BtnReplay") ReplayLevel();
    else if (btnName == "BtnBack") BackToMap();
    else return;
    HideMe();
}

}  // namespace game::tabbyfray
