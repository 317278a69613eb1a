/*
 * Hides the group at once unless the save data still has firstOpen set; otherwise a positive delay
 * leads to a one-second fade.
 */
#include "game/safemode/merrowin/stage/FirstPlayHint.h"

#include "engine/ui/UiTweens.h"
#include "game/safemode/kit/songs/SafeModeUserData.h"
#include "game/safemode/merrowin/menu/MerrowinResult.h"

namespace game::merrowin {

void FirstPlayHint::OnCreated() {
    if (!safemode::SafeModeUserDataManager::Load(MerrowinResult::kSaves).firstOpen) group->Owner().SetActive(false);
    else if (seconds > 0) engine::FadeTo(*group, 0, 1).SetDelay(seconds);
}

}  // namespace game::merrowin
