#pragma once
#include "engine/base/math/Math.h"
#include "game/kit/signals/Listener.h"
#include "game/social/friends/RankingRecords.h"

namespace engine {
class Sprite;
}

namespace game {

class ProgressScoreInGame;
class TileBase;
struct ConfigSongDataItem;

// What friends reached in the song, the lowest first. Without an account there are none.
std::vector<InfoPlayerInSong> FriendsIn(const ConfigSongDataItem& song, bool isMultiplied);

// Marks the tiles with which the player passes the scores of others, or the own best one. The banner shows whose comes
// next. Pictures come from the address of the setting social.pictures.
class ProgessFriendPointInTile : public Listener {
public:
    static constexpr int MIN_SCORE_TO_SHOW = 100, SCORE_FOR_ADD_TO_NOTE = 30;
    engine::Ref<engine::Sprite> avatarDefault, bestScore;
    engine::Ref<ProgressScoreInGame> bannerFriend;
    std::vector<InfoPlayerInSong> listPlayer;  // the lowest score first; none: friends, or else the own best one

    void OnInitFriendCtrl();  // begins

    DESCRIBED(ProgessFriendPointInTile, avatarDefault, bestScore, bannerFriend, listPlayer, OnInitFriendCtrl)

private:
    void PrepareList(int highScore);
    engine::Task<> FetchAvatar(std::string id);
    engine::Ref<engine::Sprite> AvatarOf(const std::string& id) const;
    void OnTileSetup(TileBase& tile);
    void OnTileHit(TileBase& tile, engine::Vec3 place);
    void OnScoreChange(int score);
    void OnStartFromCheckPoint(int star, int score);

    std::map<std::string, engine::Ref<engine::Sprite>> avatars_;
    std::size_t tileIndexCheck_ = 0;          // whose mark comes next
    std::optional<std::size_t> bannerIndex_;  // who is shown
    std::optional<int> markedTile_;           // the tile that was marked last
};

}  // namespace game
