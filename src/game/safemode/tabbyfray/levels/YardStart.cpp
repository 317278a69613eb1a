#include "game/safemode/tabbyfray/levels/YardStart.h"

#include "game/safemode/tabbyfray/beat/FeverMgr.h"
#include "game/safemode/tabbyfray/beat/RhythmMgr.h"
#include "game/safemode/tabbyfray/hero/PlayerMgr.h"
#include "game/safemode/tabbyfray/panels/HUDPanel.h"
#include "game/safemode/tabbyfray/panels/PausePanel.h"
#include "game/safemode/tabbyfray/ui/UIMgr.h"

namespace game::tabbyfray {

void YardStart::OnFirstFrame() {
    RhythmMgr::Instance().CancelFunc(true);
    // The panel may have made the hero invulnerable in the level before.
    UIMgr::Instance().GetPanel<PausePanel>([](PausePanel& panel) { panel.HideToggle(); });
    UIMgr::Instance().ShowPanel<HUDPanel>(E_UILayer::Middle, [](HUDPanel& panel) {
        panel.UpdateHp({PlayerMgr::Instance().PlayerHp(), PlayerMgr::Instance().PlayerMaxHp()});
        panel.UpdateFever(FeverMgr::Instance().CurFever());
        panel.UpdateState(E_PlayerState::Normal);
    });
}
void YardStart::OnDisabled() {
    if (auto* rhythm = RhythmMgr::GetInstance(false)) rhythm->CancelFunc(false);
    UIMgr::Instance().HidePanel<HUDPanel>();
}

}  // namespace game::tabbyfray
