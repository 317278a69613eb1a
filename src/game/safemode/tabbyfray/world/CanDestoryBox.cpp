#include "game/safemode/tabbyfray/world/CanDestoryBox.h"

#include "engine/space/Collider.h"
#include "engine/space/Contact.h"
#include "game/safemode/tabbyfray/beat/RhythmNewMgr.h"

namespace game::tabbyfray {

bool CanDestoryBox::BreaksFrom(const std::string& tag) const {
    const bool isClose = tag == "CloseAtk", isRemote = tag == "RemoteAtk";
    switch (atkType) {
        case E_DestroyAtkType::CloseAtk: return isClose;
        case E_DestroyAtkType::RemoteAtk: return isRemote;
        case E_DestroyAtkType::PlayerAtk: return isClose || isRemote;
    }
    return false;
}
void CanDestoryBox::OnContactStay(const engine::Contact& contact) {
    if (Owner().Ended() || !BreaksFrom(contact.other.Owner().tag)) return;
    if (auto* judge = RhythmNewMgr::Instance()) judge->AddFever();
    if (destroyToCreate) engine::Copy(*destroyToCreate).SetPosition(Owner().Position() + offset);
    engine::Destroy(Owner());
}

}  // namespace game::tabbyfray
