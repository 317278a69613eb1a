#pragma once
#include "game/app/stack/SSController.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// The preference that says whether the player is led to a first premium song: 1 now, 0 never again.
inline constexpr const char* TUTORIAL_BUY_PREMIUM_SONG = "TUTORIAL_BUY_PREMIUM_SONG";

void EndPremiumSongTutorial();

// Closes the lesson in buying a first premium song. Its data is that song.
class SongpurchasedPopup : public SSController {
public:
    engine::Ref<engine::Label> lbl1, lbl2, lbl3;

    void OnSet(const engine::Any& data) override;
    void ClickPlay();
    DESCRIBED(SongpurchasedPopup, lbl1, lbl2, lbl3, ClickPlay)

private:
    SongPtr song_;
};

}  // namespace game
