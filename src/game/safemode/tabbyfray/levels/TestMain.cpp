#include "game/safemode/tabbyfray/levels/TestMain.h"

#include "game/safemode/tabbyfray/beat/RhythmMgr.h"
#include "game/safemode/tabbyfray/hero/PlayerController.h"
#include "game/safemode/tabbyfray/hero/PlayerMgr.h"
#include "game/safemode/tabbyfray/levels/LevelCreate.h"
#include "game/safemode/tabbyfray/panels/PausePanel.h"
#include "game/safemode/tabbyfray/story/ChapterIntroSequence.h"
#include "game/safemode/tabbyfray/story/IllustrationSequenceMgr.h"
#include "game/safemode/tabbyfray/ui/UIMgr.h"

namespace game::tabbyfray {

void TestMain::OnFirstFrame() {
    UIMgr::Instance().GetPanel<PausePanel>([](PausePanel& panel) { panel.HideToggle(); });
    IllustrationSequenceMgr::Instance().InitChapterIntro(chapterIntro, {this, &TestMain::WalkIn});
}
void TestMain::WalkIn() {
    if (auto* hero = PlayerMgr::Instance().HeroController(); hero && moveTarget) hero->PlayerMove(moveTarget, 5);
    RhythmMgr::Instance().ShowPanelBeginScene();
}
void TestMain::StartRhythm() { RhythmMgr::Instance().StartOrStopRhythm(true, true, true, true); }

}  // namespace game::tabbyfray
