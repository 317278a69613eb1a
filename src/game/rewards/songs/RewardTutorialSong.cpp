#include "engine/ui/widgets/ScrollView.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/RewardSongs.h"
#include "game/rewards/songs/SongCardList.h"
#include "game/ui/popups/Dialog.h"

namespace game {

// Offers songs after the tutorial, of which the next one played is free.
class RewardTutorialSong : public Dialog {
public:
    engine::Ref<SongCardList> mLoopListView;

    void OnSet(const engine::Any&) override {
        mLoopListView->Show(RewardSongs::FreeCopies(10, false));
        mLoopListView->Owner().GetAbove<engine::ScrollView>()->ScrollTo({0, 0});
    }
    void OnAfterShow() override {
        Dialog::OnAfterShow();
        AnalyticsHelper::LogNormal("second_song_free_shown");
        afterShown_ = true;
    }
    DESCRIBED(RewardTutorialSong, mLoopListView)

private:
    void OnDisabled() override {
        if (!std::exchange(afterShown_, false) || !GlobalService::IsInstanceValid() ||
            !PlayerDataService::IsInstanceValid())
            return;
        const SongPtr song = GlobalService::Instance().CurrentSongPlay();
        if (!song) return;
        PlayerDataService::Instance().GetPlayerData().SyncLocalData().songFirstPlayed.push_back(song->zrmID);
        PlayerDataService::Instance().ForceSave(true);
    }
    bool afterShown_ = false;
};

}  // namespace game
