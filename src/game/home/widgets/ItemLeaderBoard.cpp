#include "game/home/HomeHelpers.h"
#include "game/songlists/list/CellView.h"

namespace game {

// A song list's row with the home leaderboard, as it looks to a player who is not signed in.
class ItemLeaderBoard : public ItemInSongList {
public:
    engine::Ref<engine::Entity> objLogin, objData;
    DESCRIBED(ItemLeaderBoard, objLogin, objData)

private:
    void OnEnabled() override {
        ShowIfSet(objLogin, true);
        ShowIfSet(objData, false);
    }
};

}  // namespace game
