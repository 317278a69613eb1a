/*
 * Ties a PromoteNotify to the album button: a positive count replaces the "new" tag, and a tap
 * turns the tag off and stores that.
 */
#include "game/home/widgets/badges/SongPackPromoted.h"

#include "engine/files/Preferences.h"
#include "engine/ui/Label.h"
#include "game/home/widgets/badges/PromoteNotify.h"

namespace game {

void SongPackPromoted::OnCreated() {
    notiObj->SetActive(false);
    promoteNotify->OnChanged += {this, &SongPackPromoted::ChangedNotify};
}

void SongPackPromoted::OffNewLbl() const {
    // -1 means that no tap is stored yet.
    newTagObj->SetActive(engine::ThePreferences().Int(CACHE_SHOW_NOTIFY_ALBUM, -1) == -1);
}

void SongPackPromoted::OnAlbumClick() const {
    newTagObj->SetActive(false);
    engine::ThePreferences().SetInt(CACHE_SHOW_NOTIFY_ALBUM, 1);
    engine::ThePreferences().Save();
}

void SongPackPromoted::ChangedNotify(int songCanPlay) const {
    notiObj->SetActive(songCanPlay > 0);
    // A count of 0 hides only the badge and leaves the tag as it was.
    if (songCanPlay <= 0) return;
    lbCount->SetNumber(songCanPlay);
    newTagObj->SetActive(false);
}

}  // namespace game
