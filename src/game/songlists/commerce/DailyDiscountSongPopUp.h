#pragma once
#include "game/app/stack/SSController.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Label;
class Toggle;
}  // namespace engine

namespace game {

// Offers the song that is cheaper today, and asks whether to notify the player of the next one. Its data is the song.
class DailyDiscountSongPopUp : public SSController {
public:
    engine::Ref<engine::Label> lblSongName, lblPrice;
    engine::Ref<engine::Toggle> toggleNotify;

    void OnSet(const engine::Any& data) override;
    void OnClose() override;
    void BuySongDiscount();
    DESCRIBED(DailyDiscountSongPopUp, lblSongName, lblPrice, toggleNotify, BuySongDiscount)

private:
    SongPtr song_;
};

}  // namespace game
