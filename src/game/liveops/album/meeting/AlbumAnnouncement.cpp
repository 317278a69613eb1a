#include "game/liveops/album/meeting/AlbumAnnouncement.h"

#include "game/home/tabs/ContentSceneController.h"
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/player/PlayerDataService.h"

namespace game {

bool IsAlbumAnnouncementDue(const IArtistCollectionManager& album) {
    if (ContentSceneController::IsHomeHidden() || PlayerDataService::Instance().IsHideBottomBar()) return false;
    if (!album.IsAnnouncePopupShown()) return album.IsEnable();
    return !album.IsTutorialDone() && album.ArtistFragment() == 0;
}

}  // namespace game
