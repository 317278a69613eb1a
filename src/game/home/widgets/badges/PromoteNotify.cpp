/*
 * Counts the unplayed songs of bought packs and passes the result, even 0, to OnChanged. Enabling
 * schedules one count after half a second, and each login message brings another.
 */
#include "game/home/widgets/badges/PromoteNotify.h"

#include "game/config/ConfigManager.h"
#include "game/home/widgets/badges/NotificationController.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/SongTypes.h"
#include "game/songs/packs/ConfigSongPack.h"

namespace game {

void PromoteNotify::OnEnabled() {
    messages_.Add(MessageBusType::LogedIntoServer, {*this, [this](const Message&) { UpdateState(); }});
    Start(UpdateSoon());
}

engine::Routine PromoteNotify::UpdateSoon() {
    constexpr double waitForInitFirstDataSong = 0.5;
    // Listeners added during this delay still get the first count.
    co_await engine::Seconds(waitForInitFirstDataSong);
    UpdateState();
}

void PromoteNotify::UpdateState() {
    const auto& packs = ConfigManager::Instance().configSongPack;
    OnChanged(static_cast<int>(std::ranges::count_if(NotificationController::UnplayedSongs(), [&](const SongPtr& song) {
        const bool isOfPack =
            song->Types_S() == SongTypes::PACK || NotificationController::TypeNameHas(*song, "POPULAR");
        // Songs of other types skip the lookup. A null pack, whether from that, an absent table or
        // an unknown id, leaves the song out.
        const auto pack = isOfPack && packs ? packs->GetPackContanSongId(std::to_string(song->id)) : nullptr;
        return pack && PlayerDataService::Instance().IsBoughtPack(pack->id);
    })));
}

}  // namespace game
