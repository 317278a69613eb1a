#include "game/legacy/play/views/InfoTile.h"

#include "engine/ui/Label.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/records/ChallengeBestScore.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/tiles/NoctaviaGameplayData.h"
#include "game/ui/LocalizationData.h"

namespace game {
namespace {

bool MayChooseTiles() {
    const std::string& theme = GlobalService::Instance().actionPhaseThemes;
    const auto& scenery = NoctaviaGameplayData::Instance().currentThemes;
    return theme != "POPULAR" && theme != "DEFAULT" && scenery && scenery->isHaveStyleNote();
}

}  // namespace

void InfoTile::ShowFor(bool isChallenge) const {
    for (const auto& label : {lbSongTitle, lbHighScore}) label->Owner().SetActive(!isChallenge);
    for (const auto& label : {lbYourScore, lbWorldScore}) label->Owner().SetActive(isChallenge);
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    unlockWithVideo->SetActive(!isChallenge && song->UnlockWithVideo() &&
                               !PlayerDataService::Instance().IsSongPurchased(song.get()));
    chooseTiles->SetActive(MayChooseTiles());
}

void InfoTile::SetSongInfo(const std::string& title, int score) const {
    ShowFor(false);
    lbSongTitle->text = title;
    lbHighScore->text = LocalizationData::Fill("olderPlay.best", {{"{score}", score}});
}

void InfoTile::SetScoreInfo() const {
    ShowFor(true);
    const auto show = [](engine::Label& label, const char* key, const char* preference) {
        const int best = ChallengeBestScore::Kept(preference).GetBestScoreByType(GlobalService::Instance().playmode);
        label.text = LocalizationData::Fill(key, {{"[score]", best}});
    };
    show(*lbYourScore, "134", ChallengeBestScore::kMine);
    show(*lbWorldScore, "132", ChallengeBestScore::kWorlds);
}

}  // namespace game
