#pragma once
#include "game/app/stack/SSController.h"
#include "game/ui/views/MessageBoxDataModel.h"

namespace engine {
class Label;
}

namespace game {

// A message with one button, which does not close it: that of a build that is too old leads to the store.
class MessageInviteFriends : public SSController {
public:
    engine::Ref<engine::Label> message, yes;

    void OnSet(const engine::Any& data) override;
    void OnKeyBack() override;
    void OnYesClick() const;
    DESCRIBED(MessageInviteFriends, message, yes, OnYesClick)

private:
    MessageBoxDataModel model_;
};

}  // namespace game
