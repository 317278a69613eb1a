/*
 * Shows the discounted song with its price, sells it, and keeps the player's choice about
 * notifications in the preferences. The toggle is filled from there when a song is set, and stored
 * again on closing.
 */
#include "game/songlists/commerce/DailyDiscountSongPopUp.h"

#include "engine/base/text/Format.h"
#include "engine/files/Preferences.h"
#include "engine/motion/Sequence.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/app/SceneManager.h"
#include "game/kit/screens/Scenes.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/commerce/SongSales.h"
#include "game/songs/SongTitle.h"

namespace game {

using namespace engine;

namespace {

constexpr const char* kNotifyKey = "CACHE_TOGGLE_PUSH_NOTIFY_SONG_DISCOUNT";

}  // namespace

void DailyDiscountSongPopUp::OnSet(const Any& data) {
    song_ = data.Or(SongPtr());
    // A frame later: a popup cannot close before it has begun to open.
    if (!song_) return void(After(0, {this, &SSController::OnClose}));
    lblSongName->text = TitleOf(*song_);
    lblPrice->text = Format("×{0}", SongSales::Price(*song_));
    // Without a stored choice the default of 1 turns the toggle on.
    toggleNotify->SetSilently(ThePreferences().Int(kNotifyKey, 1) == 1);
}

void DailyDiscountSongPopUp::OnClose() {
    // Stored here rather than on each tap, so closing after a purchase keeps the choice as well.
    ThePreferences().SetInt(kNotifyKey, toggleNotify->IsOn() ? 1 : 0);
    SSController::OnClose();
}

void DailyDiscountSongPopUp::BuySongDiscount() {
    // A song that is already owned must not be paid for again.
    if (!song_ || PlayerDataService::Instance().IsSongPurchased(song_->IdToString())) return;
    // A purchase that fails leaves the popup open.
    if (!SongSales::Buy(*song_, SongSales::Place::Shop)) return;
    OnClose();
    SceneManager::OpenPopup(Scenes::SongPurchasedPopup, song_);
}

}  // namespace game
