// The parts of a result that no screen of the game shows: see samples/gallery-result and tests/play/result-parts.play.
#include "engine/files/Resources.h"
#include "game/app/stack/SSController.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/effects/LevelUpVFXData.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/result/card/NewResultScreenController.h"
#include "game/result/extras/ResultSongShardSystem.h"
#include "game/result/extras/StarCrownResultController.h"
#include "game/songs/Stars.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/ui/views/SV_Root.h"

namespace game::samples {

class ResultGallery : public SSController {
public:
    engine::Ref<NewResultScreenController> judgements;
    engine::Ref<StarCrownResultController> starsAndCrowns;
    ResultSongShardComponent shards;

    void ShowJudgements() const {
        Counter& play = TheCounter();
        play.score = 1240, play.star = 5, play.perfect = 131, play.great = 17, play.good = 3, play.bad = 1;
        GlobalService::Instance().SetCurrentSongPlay(Songs().records.at(3));
        judgements->Owner().SetActive(true);
        judgements->UpdateInfo();
        judgements->SetIsNewHighScore(true);
        judgements->Activate();
    }
    void ShowStars(int stars) const {
        starsAndCrowns->SetStarCrown(stars);
        starsAndCrowns->SetAnimScore(200 * stars, stars > kStars, 700);
    }
    void ShowShards(int held) {
        const auto table = std::make_shared<ConfigSongData>();
        table->SetData({Songs().GetSongDataItemById(8)});
        ConfigManager::Instance().SetConfigSongShard(table);
        PlayerDataService::Instance().GetPlayerData().SyncLocalData().CurrentSongShard = held;
        shardSystem_.emplace(shards, 0);
        shardSystem_->SaveSong();
        shardSystem_->UpdateProgress(ProgressPlace::Result);
    }
    void ClaimShardSong() const {
        shardSystem_->OnClickPlay();
        shards.PopupUnlock->SetActive(false);
    }
    void ShowLevelUp() const {
        SV_Root::Instance().LoadPopupClean("LevelUpVFXPopup", LevelUpVFXData{.OldLevel = 3, .NewLevel = 4}, true, 0);
    }
    void ShowShare() const {
        const std::string file = engine::TheResources().Read("pictures/parts/podium", ".png").value_or("");
        SSSceneManager::Instance()->PopUp("ShareFacebookPopUp", std::vector<std::uint8_t>(file.begin(), file.end()));
    }
    DESCRIBED(ResultGallery, judgements, starsAndCrowns, shards, ShowJudgements, ShowStars, ShowShards, ClaimShardSong,
              ShowLevelUp, ShowShare)

private:
    static ConfigSongData& Songs() { return *ConfigManager::Instance().configSongData(); }
    std::optional<ResultSongShardSystem> shardSystem_;
};

}  // namespace game::samples
