#pragma once
#include "game/app/stack/SSController.h"
#include "game/ui/views/MessageBoxDataModel.h"

namespace engine {
class Label;
}

namespace game {

// A message with one button that does not close it: how a build that is too old sends the player to the store.
class MessageInviteFriends : public SSController {
public:
    engine::Ref<engine::Label> message;

    void OnSet(const engine::Any& data) override;
    void OnKeyBack() override;
    void OnYesClick() const;
    DESCRIBED(MessageInviteFriends, message, OnYesClick)

private:
    MessageBoxDataModel model_;
};

}  // namespace game
