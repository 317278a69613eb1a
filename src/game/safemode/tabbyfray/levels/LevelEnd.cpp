/*
 * Gives the gate its picture and its word again whenever OnLanSwitch runs, and raises E_Level_End
 * when the player touches it.
 */
#include "game/safemode/tabbyfray/levels/LevelEnd.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/TextRenderer.h"
#include "engine/space/Collider.h"
#include "engine/space/Contact.h"
#include "game/safemode/tabbyfray/assets/ResMgr.h"
#include "game/safemode/tabbyfray/core/GameConstHelper.h"
#include "game/safemode/tabbyfray/tables/TextMgr.h"

namespace game::tabbyfray {

void LevelEnd::OnLanSwitch() {
    // The picture comes through Show once it is loaded, and the word is set without waiting for
    // it.
    ResMgr::Instance().LoadAsync<engine::Sprite>(GameConstHelper::LevelEndPicPath(), {this, &LevelEnd::Show});
    if (auto* word = Owner().GetBelow<engine::TextRenderer>()) word->text = TextMgr::Instance().GetText(10512);
}
void LevelEnd::Show(engine::Ref<engine::Sprite> picture) {
    if (auto* _sr = Owner().Get<engine::SpriteRenderer>()) _sr->sprite = picture;
}
void LevelEnd::OnContactEnter(const engine::Contact& contact) {
    // Raised at each such contact; LevelMgr lets only the first ending count.
    if (contact.other.Owner().tag == "Player") EventCenter::Instance().EventTrigger(E_EventType::E_Level_End);
}

}  // namespace game::tabbyfray
