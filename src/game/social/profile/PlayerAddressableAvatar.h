#pragma once
#include "game/kit/bus/MessageBus.h"
#include "game/social/SocialHelpers.h"

namespace game {

// Shows the player's avatar on the image beside it, also after a change.
class PlayerAddressableAvatar : public engine::Component {
public:
    void LoadAvatar();
    DESCRIBED(PlayerAddressableAvatar, LoadAvatar)

private:
    void OnCreated() override;
    void OnEnabled() override { LoadAvatar(); }
    MessageSubscriptions messages_;
    LatePicture picture_;
};

}  // namespace game
