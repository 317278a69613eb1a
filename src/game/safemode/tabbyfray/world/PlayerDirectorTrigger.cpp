#include "game/safemode/tabbyfray/world/PlayerDirectorTrigger.h"

#include "engine/space/Collider.h"
#include "engine/space/Contact.h"
#include "game/safemode/tabbyfray/beat/RhythmMgr.h"
#include "game/safemode/tabbyfray/panels/BlackBorderPanel.h"
#include "game/safemode/tabbyfray/ui/UIMgr.h"

namespace game::tabbyfray {

void PlayerDirectorTrigger::OnContactEnter(const engine::Contact& contact) {
    if (contact.other.Owner().tag != "Player" || !director || std::exchange(_isTriggered, true)) return;
    UIMgr::Instance().ShowPanel<BlackBorderPanel>(E_UILayer::Top);
    director->stopped += {this, &PlayerDirectorTrigger::OnStopped};
    director->Owner().SetActive(true);
    director->Play();
    RhythmMgr::Instance().PauseOrResumeRhythm(true, true);
    RhythmMgr::Instance().CancelFunc(false);
}
void PlayerDirectorTrigger::OnStopped() {
    UIMgr::Instance().GetPanel<BlackBorderPanel>(
        [this](BlackBorderPanel& panel) { panel.BeforeHide({this, &PlayerDirectorTrigger::GoOn}); });
}
void PlayerDirectorTrigger::GoOn() {
    const auto* bound = OnAnimEnd.Bindings();
    if (!bound || bound->empty()) return RhythmMgr::Instance().PauseOrResumeRhythm(false, true);
    RhythmMgr::Instance().CancelFunc(true);
    OnAnimEnd();
}

}  // namespace game::tabbyfray
