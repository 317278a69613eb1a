#pragma once
#include "engine/scene/Entity.h"
#include "game/app/stack/SSController.h"
#include "game/songlists/commerce/SongSales.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// Gives the player the pack of a popular song, and then offers to play that.
class UnlockPupolar : public SSController {
public:
    engine::Ref<engine::Entity> groupLock, groupUnLock;
    engine::Ref<engine::Label> txtSongName, txtValueTiket;

    void OnSet(const engine::Any& data) override;  // a song, or a pack that was just unlocked
    void OpenState(bool unlock, SongPtr song);
    void OnUnLock();
    void playClick();
    DESCRIBED(UnlockPupolar, groupLock, groupUnLock, txtSongName, txtValueTiket, OnUnLock, playClick)

private:
    void ShowUnlocked(bool isUnlocked) const;
    SongPtr model_;
    SongStarter starter_;
};

}  // namespace game
