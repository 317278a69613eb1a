#include "game/songlists/commerce/SongpurchasedPopup.h"

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/ui/Label.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/SongTitle.h"
#include "game/songs/play/StartPlay.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

void EndPremiumSongTutorial() {
    Preferences& preferences = ThePreferences();
    preferences.SetInt(TUTORIAL_BUY_PREMIUM_SONG, 0);
    preferences.Save();
}

void SongpurchasedPopup::OnSet(const Any& data) {
    EndPremiumSongTutorial();
    song_ = data.Or(SongPtr());
    if (!song_) return;
    lbl1->text = Replace(LocalizationData::Get("317"), "-", "<b>" + TitleOf(*song_) + "</b>");
    const std::vector<std::string> parts = Split(LocalizationData::Get("318"), "-");
    if (parts.size() < 2) return;
    lbl2->text = parts[0];
    lbl3->text = parts[1];
}

void SongpurchasedPopup::ClickPlay() {
    if (const SongPtr song = std::exchange(song_, nullptr)) StartPlay(song, {.transition = PlayTransition::None});
    else OnClose();
}

}  // namespace game
