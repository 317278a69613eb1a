#include "game/ads/AdsHelperV2.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/app/stack/SSController.h"
#include "game/config/remote/PlaySettings.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/records/SyncLocalData.h"
#include "game/songlists/Catalogue.h"
#include "game/tutorial/welcome/WayToPlay.h"

namespace game {

using namespace engine;

// Leads the scene of the genres; its own button plays the first song of all.
class OnBoardingUGUI : public SSController {
public:
    void OnEnableFS() override {
        GlobalService& session = GlobalService::Instance();
        session.detailedSongLocation = session.GetDetailSongLoc(0, "tutorial");
        WayToPlay::Welcome();
        AdsHelperV2::HideBanner(true);
    }
    void OnKeyBack() override { SceneManager::QuitGame(); }
    void PlaySong() {
        const SongPtr song =
            WayToPlay::FirstSong(WayToPlay::Flow().newSong1m && !PlayerDataService::Instance().IsTutorialDone());
        if (song) way_.Press(*this, [this, song] { PlaySongActive(song); });
    }
    void LogClickPlayBtn() const { AnalyticsHelper::LogNormalAnalytic("Tutorial_btn_play"); }
    void LogClickOutPlayBtn() const { AnalyticsHelper::LogNormalAnalytic("Tutorial_out_play"); }
    DESCRIBED(OnBoardingUGUI, PlaySong, LogClickPlayBtn, LogClickOutPlayBtn)

private:
    void PlaySongActive(const SongPtr& song) const {
        GlobalService::Instance().CurrentSongPlayType = "tutorial";
        WayToPlay::Open(song);
        way_.Arrive();
        AnalyticsHelper::LogSongStartUnique(true, *song);
        AnalyticsHelper::LogSongClick(*song, "normal");
        PlayerDataService& player = PlayerDataService::Instance();
        const SongPtr known = CatalogueSong(song->id);
        player.GetPlayerData().SyncLocalData().songFirstPlayed =
            known ? std::vector{known->zrmID} : std::vector<std::string>();
        player.ForceSave(true);
    }
    WayToPlay way_{"onboarding", WayToPlay::Reports::NewPlayers};
};

}  // namespace game
