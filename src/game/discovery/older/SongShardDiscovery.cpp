#include "game/discovery/older/SongShardDiscovery.h"

#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/config/abtest/AbTestNextEvolution.h"
#include "game/discovery/older/LayoutDiscovery.h"
#include "game/player/PlayerDataService.h"
#include "game/player/records/SyncLocalData.h"

namespace game {

using namespace engine;

void SongShardDiscovery::Refresh() {
    FY_SongScrollView::Refresh();
    const AbTestNextEvolution test = AbTestNextEvolution::Current();
    const int notes = PlayerDataService::Instance().GetPlayerData().SyncLocalData().CurrentSongShard;
    SongShardUI->SetActive(test.isUsingSongShard);
    sldCurrentShard->Set(static_cast<float>(notes) / static_cast<float>(std::max(1, test.unlockShard)));
    txtShardProgress->text = Format("{0}/{1}", notes, test.unlockShard);
}

void SongShardDiscovery::OnClickInfo() {
    if (auto* layout = Owner().GetAbove<LayoutDiscovery>())
        layout->ShowMusicNoteInfo(AbTestNextEvolution::Current().unlockShard);
}

}  // namespace game
