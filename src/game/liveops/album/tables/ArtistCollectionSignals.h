#pragma once
// What the parts of the sticker album tell each other. The signals of a play stand in GameplaySignals.h.
#include "engine/base/math/Math.h"
#include "engine/base/types/Ref.h"
#include "game/liveops/album/tables/ArtistCollectionTables.h"

namespace engine {
class Sprite;
}

namespace game {

struct OnNewArtistComplete {  // by a pack
    std::string ArtistId;
};
struct OnRewardArtistFragment {};  // open the pack
struct OnResetArtistFragment {};   // the pack is empty
struct OnResetTempRewardItems {};  // forget what the last full page paid
struct OnResetNewArtistList {};    // forget who was just completed
struct OnResetTempArtist {};       // declared for remote scenes; nobody here fires or hears it
struct OnExchangeArtistSticker {   // buy a sticker for stars
    int Price = 0;
    std::string ArtistId;
};
struct OnCollectionRevealPopupClose {
    std::vector<ArtistFragmentConfig> ArtistFragmentConfigs;  // with the fragments drawn of each
};
struct OnPlayedEffectForArtistSticker {
    std::string ArtistId;
};
struct OnExchangeArtistStickerComplete {
    std::string ArtistId;
    bool Result = false;
};
struct OnStickerStarChanged {};
struct OnPlayCollectionRewardEffect {  // fragments fly to a point of the screen
    engine::Vec3 TargetScreenPosition{0};
    engine::Ref<engine::Sprite> EffectSprite;
};
struct OnTutorialPopupClose {};
struct OnCollectionAnnouncePopupClose {};
struct OnRewardTempArtist {  // a pack held fragments of this artist
    std::string ArtistId;
};
struct OnArtistCollectionFragmentHitSignal {};  // within a play

}  // namespace game
