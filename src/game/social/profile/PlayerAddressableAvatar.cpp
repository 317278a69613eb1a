/*
 * Reloads the avatar picture on either of two bus messages; the id is read from the profile, not
 * from the message, so the profile has to be updated first.
 */
#include "game/social/profile/PlayerAddressableAvatar.h"

#include "engine/ui/Image.h"
#include "game/player/PlayerDataModel.h"
#include "game/ui/LocalizationData.h"

namespace game {

void PlayerAddressableAvatar::OnCreated() {
    for (const MessageBusType type : {MessageBusType::SetUserAvatar, MessageBusType::LogedIntoServer}) {
        messages_.Add(type, {*this, [this](const Message&) { LoadAvatar(); }});
    }
}

void PlayerAddressableAvatar::LoadAvatar() { picture_.ShowAvatar(Owner().Get<engine::Image>(), TheProfile().avatarId); }

}  // namespace game
