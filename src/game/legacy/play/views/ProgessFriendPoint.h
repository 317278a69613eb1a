#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Task.h"
#include "game/social/friends/RankingRecords.h"

namespace engine {
class Sprite;
}

namespace game {

class NoteBase;
class ProgressScoreInGame;

// Says during the older play whose score of the song is the next to beat, and marks the tile that comes close to it:
// those of friends, or else the player's best. A local draw leaves half of the players without.
class ProgessFriendPoint : public engine::Component {
public:
    static constexpr const char* AB_ADDFRIEND_AVATAR_IN_GAMEPLAY = "AB_ADDFRIEND_AVATAR_IN_GAMEPLAY";  // a preference
    engine::Ref<engine::Sprite> meScore, avatarDefault;
    engine::Ref<ProgressScoreInGame> progressScore;

    void Init();            // for a new play
    void UpdateProgress();  // the score has changed
    void GetFriendToShow(NoteBase& note);
    DESCRIBED(ProgessFriendPoint, meScore, avatarDefault, progressScore)

private:
    static bool CheckNeedShow();
    void ShowProgessOnGameplay() const;
    engine::Task<> DowloadAvatarAndCache(std::string id);
    engine::Ref<engine::Sprite> AvatarOf(const InfoPlayerInSong& entry) const;

    std::vector<InfoPlayerInSong> listPlayerRankingForAddToNotes_;  // the lowest score first
    std::size_t indexCheck_ = 0, indexprogress_ = 0;  // places in that list: who gets a mark next, and who is shown
    std::optional<int> lastMarked_;                   // number of the tile that had the last friend's mark
    std::map<std::string, engine::Ref<engine::Sprite>> cacheAvatar_;
};

}  // namespace game
