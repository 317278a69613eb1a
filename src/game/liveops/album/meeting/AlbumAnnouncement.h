#pragma once
#include "game/home/tabs/ContentSceneController.h"
#include "game/liveops/album/IArtistCollectionManager.h"

namespace game {

// The album is open, but was not announced yet; or its first pack was, and is neither there nor explained. Its tour
// ends at home's bar.
inline bool IsAlbumAnnouncementDue(const IArtistCollectionManager& album) {
    if (ContentSceneController::IsBottomBarHidden()) return false;
    if (!album.IsAnnouncePopupShown()) return album.IsEnable();
    return !album.IsTutorialDone() && album.ArtistFragment() == 0;
}

}  // namespace game
