#pragma once
#include "game/app/stack/SSController.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// Asks after a purchase in the older shop whether to play the song now, or later. Its data is the song.
class BuySongPopUpInShop : public SSController {
public:
    engine::Ref<engine::Label> lblSongName;

    void OnSet(const engine::Any& data) override;
    void PlaySongNow();
    void LaterPlay();
    DESCRIBED(BuySongPopUpInShop, lblSongName, PlaySongNow, LaterPlay)

private:
    SongPtr song_;
};

}  // namespace game
