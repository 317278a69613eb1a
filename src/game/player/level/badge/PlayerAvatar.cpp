#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/PlayerDataService.h"
#include "game/social/SocialHelpers.h"
#include "game/social/profile/AvatarFrameLevelLoader.h"

namespace game {

// Shows who the player is on a level badge: avatar, the frame of their level, and name. Each part may be left out.
class PlayerAvatar : public engine::Component {
public:
    engine::Ref<engine::Image> picture;
    engine::Ref<AvatarFrameLevelLoader> frame;
    engine::Ref<engine::Label> playerName;
    DESCRIBED(PlayerAvatar, picture, frame, playerName)

protected:
    void OnEnabled() override {
        for (const auto type : {MessageBusType::UserDataChanged, MessageBusType::SetUserAvatar})
            messages_.Add(type, {*this, [this](const Message&) { ShowPlayer(); }});
        ShowPlayer();
        if (frame) frame->LoadSprite(PlayerDataService::Instance().GetPlayerData().Level());
    }
    void OnDisabled() override { messages_.Clear(); }

private:
    void ShowPlayer() {
        const PlayerDataModel& player = PlayerDataService::Instance().GetPlayerData();
        face_.ShowAvatar(picture, player.avatarId);
        if (playerName) playerName->SetText(ShownName());
    }
    LatePicture face_;
    MessageSubscriptions messages_;
};

}  // namespace game
