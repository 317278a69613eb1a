#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace game {

class NewUILocalize;

// The pause of a play, and the ways on from it. Meanwhile the next tile waits on the line; its hit sets the song going.
// It also invites players to that hit who take their time, whatever the play waits for.
class PauseScreen : public engine::Component {
public:
    engine::Ref<engine::Entity> hint;  // after an interruption
    engine::Ref<engine::Label> songName;
    std::vector<engine::Ref<engine::Entity>> again;  // not in a lava quest, which would be lost by it
    engine::Ref<engine::Entity> invitation;          // to hit the tile on the line
    engine::Ref<NewUILocalize> invitationText;       // how
    engine::Ref<engine::Entity> lesson;              // while it runs, it has a prompt of its own
    float patience = 1.5f;                           // seconds that a player gets before the invitation

    void PlayOn() const;
    void BeginAgain() const;
    void GoHome() const;
    DESCRIBED(PauseScreen, hint, songName, again, invitation, invitationText, lesson, patience, PlayOn, BeginAgain,
              GoHome)

private:
    void OnFrame() override;

    float waited_ = 0;  // seconds
};

}  // namespace game
