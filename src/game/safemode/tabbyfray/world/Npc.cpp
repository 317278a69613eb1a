#include "game/safemode/tabbyfray/world/Npc.h"

#include "game/safemode/tabbyfray/beat/FeverMgr.h"
#include "game/safemode/tabbyfray/beat/RhythmNewMgr.h"
#include "game/safemode/tabbyfray/core/Layers.h"
#include "game/safemode/tabbyfray/story/DialogController.h"
#include "game/safemode/tabbyfray/story/DialogGroup.h"

namespace game::tabbyfray {

void Npc::OnFirstFrame() {
    if (const auto* controller = Owner().Get<DialogController>()) myDialog = controller->dialogGroup;
    if (myDialog) myDialog->AddEndEvent({this, &Npc::OnDialogEnd});
}
void Npc::OnDestroyed() {  // the words are there for the next visit, too
    if (myDialog) myDialog->RemoveEndEvent({this, &Npc::OnDialogEnd});
}
void Npc::OnDialogEnd() {
    ToDestory();
    RhythmNewMgr* judge = RhythmNewMgr::Instance();
    if (isTriggerRhythm && judge) judge->StartOrStopRhythm(true, true, true);
    if (!isLoop) Owner().layer = kDefaultLayer;
    if (isAddFever) FeverMgr::Instance().AddFever(999);
}
void Npc::ToDestory() {
    Owner().tag = "Untagged";
    if (_toDestory) engine::Destroy(*_toDestory);
}

}  // namespace game::tabbyfray
