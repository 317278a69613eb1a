#include "engine/ui/widgets/Button.h"
#include "game/home/older/TabHost.h"
#include "game/social/friends/GlobalLeaderBoard_UI.h"
#include "game/social/friends/SongLevelRanking.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

// Fills the ranking below it: that of the song for which the overlay was asked, or else that of crowns.
class RankingOverlay : public engine::Component, public IOverlayPanel {
public:
    void OnSet(const engine::Any& data) override {
        const SongPtr song = data.Or(SongPtr());
        if (auto* ranking = Owner().GetBelow<SongLevelRanking>(); ranking && song) ranking->OnSet(song);
        if (auto* crowns = Owner().GetBelow<GlobalLeaderBoard_UI>()) crowns->TabFriend();
    }
    DESCRIBED(RankingOverlay)
};

// The button that closes the overlay it lies on.
class OverlayBack : public engine::Component {
    DESCRIBED(OverlayBack)
    void OnCreated() override {
        Owner().Get<engine::Button>()->clicked += {*this, [this] { Owner().GetAbove<TabHost>()->OnKeyBack(); }};
    }
};

}  // namespace game
