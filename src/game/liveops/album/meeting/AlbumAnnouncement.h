#pragma once

namespace game {

class IArtistCollectionManager;

// The album is open, but was not announced yet; or its first pack was, and is neither there nor explained. Home must
// have its bar by then, because the tour ends at a button there.
bool IsAlbumAnnouncementDue(const IArtistCollectionManager& album);

}  // namespace game
