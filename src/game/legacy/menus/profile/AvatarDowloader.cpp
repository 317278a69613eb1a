/*
 * Asks for the account's picture when enabled, provided the profile has a facebook_id.
 */
#include "game/legacy/menus/profile/AvatarDowloader.h"

#include "game/player/PlayerDataModel.h"

namespace game {

void AvatarDowloader::OnEnabled() {
    if (!TheProfile().facebook_id.empty()) picture_.ShowAccount(avatar, TheProfile().facebook_id);
}

}  // namespace game
