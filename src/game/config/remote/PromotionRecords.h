#pragma once
// What texts of promotions and advertisements hold; no member of the remote game configuration has these types.
// Unused in the game.
#include "engine/base/types/Type.h"

namespace game {

// Where the result screen suggests a song of a promoted album.
struct PromoteAlbumResult {
    std::string songId, albumId;
    int position = 1;
    DESCRIBED(PromoteAlbumResult, songId, albumId, position)
};

// Another game of ours.
struct CrossPromotionModel {
    std::string crossname, title, textbtn, subtitle, socialcontext;
    bool enableinandroid = false, enableinios = false;
    std::string iconURL, appstoreURL, googleplayURL;
    DESCRIBED(CrossPromotionModel, crossname, title, textbtn, subtitle, socialcontext, enableinandroid, enableinios,
              iconURL, appstoreURL, googleplayURL)
};

struct AdsPopUpModel {
    std::string message, imageUrl, linkUrl;
    DESCRIBED(AdsPopUpModel, message, imageUrl, linkUrl)
};

struct InterstitialOpenApp {
    bool enable = false;
    int from_app_open = 0;  // opens of the app before the first one
    DESCRIBED(InterstitialOpenApp, enable, from_app_open)
};

}  // namespace game
