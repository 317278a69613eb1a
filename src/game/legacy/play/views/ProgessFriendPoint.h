#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Sprite;
}

namespace game {

class NoteBase;
class ProgressScoreInGame;

// Shows the player's best score of the song during the older play, and marks the tile that comes close to it. A local
// draw leaves half of the players without.
class ProgessFriendPoint : public engine::Component {
public:
    static constexpr const char* AB_ADDFRIEND_AVATAR_IN_GAMEPLAY = "AB_ADDFRIEND_AVATAR_IN_GAMEPLAY";  // a preference
    engine::Ref<engine::Sprite> meScore;
    engine::Ref<ProgressScoreInGame> progressScore;

    void Init();  // for a new play
    void GetFriendToShow(NoteBase& note);
    DESCRIBED(ProgessFriendPoint, meScore, progressScore)

private:
    static bool CheckNeedShow();
    int hightScore_ = 0;  // until its tile was marked
};

}  // namespace game
