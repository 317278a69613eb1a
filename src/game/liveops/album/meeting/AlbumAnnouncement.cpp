#include "game/liveops/album/meeting/AlbumAnnouncement.h"

#include "game/home/tabs/ContentSceneController.h"
#include "game/liveops/album/IArtistCollectionManager.h"

namespace game {

bool IsAlbumAnnouncementDue(const IArtistCollectionManager& album) {
    if (ContentSceneController::IsSongListBare()) return false;
    if (!album.IsAnnouncePopupShown()) return album.IsEnable();
    return !album.IsTutorialDone() && album.ArtistFragment() == 0;
}

}  // namespace game
