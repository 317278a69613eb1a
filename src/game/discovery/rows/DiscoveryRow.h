#pragma once
#include "game/config/tables/ConfigArtistDiscovery.h"
#include "game/discovery/rows/BaseSearchScrollviewData.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class CanvasGroup;
}  // namespace engine

namespace game {

// A row of small song cards.
class FY_SongScrollView : public BaseSearchScrollviewData<ConfigSongDataItem> {
    DESCRIBED(FY_SongScrollView)
};

// A row of artists.
class ArtistSearchScrollview : public BaseSearchScrollviewData<ConfigArtistDiscoveryItem> {
    DESCRIBED(ArtistSearchScrollview)
};

// Fades whole panels by their canvas groups.
struct UGUI_Util {
    static constexpr double animTime = 0.35;
    static void ShowAnim(engine::CanvasGroup& group, bool skipAnim);  // activates its object
    static void HideAnim(engine::CanvasGroup& group, bool skipAnim);  // deactivates it at the end
};

}  // namespace game
