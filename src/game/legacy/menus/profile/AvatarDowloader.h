#pragma once
#include "engine/scene/Component.h"
#include "game/social/SocialHelpers.h"

namespace game {

// Shows the picture of the player's social account.
class AvatarDowloader final : public engine::Component {
public:
    engine::Ref<engine::Image> avatar;
    DESCRIBED(AvatarDowloader, avatar)

private:
    void OnEnabled() override;
    LatePicture picture_;
};

}  // namespace game
