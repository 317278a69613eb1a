/*
 * Fills a popup with the title of a bought song and offers two ways on: to play it, or to close
 * and announce the effect for a song kept for later.
 */
#include "game/songlists/commerce/BuySongPopUpInShop.h"

#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/StoragePermission.h"
#include "game/songs/SongTitle.h"
#include "game/songs/play/StartPlay.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

namespace {

void PlayAtOnce(const SongPtr& song) { StartPlay(song, {.transition = PlayTransition::None}); }

}  // namespace

void BuySongPopUpInShop::OnSet(const Any& data) {
    song_ = data.Or(SongPtr());
    if (song_) lblSongName->text = Format(LocalizationData::Get("373"), TitleOf(*song_));
}

void BuySongPopUpInShop::PlaySongNow() {
    // The callback holds its own copy of the pointer, so it does not depend on the popup when the
    // permission is settled.
    if (song_) AfterStoragePermission([song = song_] { PlayAtOnce(song); });
}

void BuySongPopUpInShop::LaterPlay() {
    OnClose();
    MessageBus::Announce({MessageBusType::PlayEffectShopBuySong, {}});
}

}  // namespace game
