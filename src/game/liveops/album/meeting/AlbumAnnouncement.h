#pragma once
#include "game/liveops/album/IArtistCollectionManager.h"

namespace game {

// The album is open, but was not announced yet; or its first pack was, and is neither there nor explained.
inline bool IsAlbumAnnouncementDue(const IArtistCollectionManager& album) {
    if (!album.IsAnnouncePopupShown()) return album.IsEnable();
    return !album.IsTutorialDone() && album.ArtistFragment() == 0;
}

}  // namespace game
