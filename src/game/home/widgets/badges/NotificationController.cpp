/*
 * Counts the unplayed songs that belong to a tab and shows the number on its badge. Enabling
 * subscribes Count to login and purchase messages and also runs it at once, so the badge doesn't
 * wait for either; disabling drops the subscriptions. Count filters what UnplayedSongs returns and
 * hands the total to ShowCount. The static helpers keep no state and serve other badges too.
 */
#include "game/home/widgets/badges/NotificationController.h"

#include "engine/ui/Label.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConst.h"
#include "game/liveops/notices/NotificationsManager.h"
#include "game/player/PlayerDataService.h"

namespace game {

bool NotificationController::IsMainTab(SongListTabType type) {
    return type == SongListTabType::NORMAL || type == SongListTabType::SONGS;
}

SongList NotificationController::UnplayedSongs() {
    const auto& table = ConfigManager::Instance().configSongData();
    SongList songs = table ? table->GetAllSong() : SongList();
    // Unplayed means that the player has no data for the song.
    std::erase_if(songs,
                  [](const SongPtr& song) { return PlayerDataService::Instance().GetSongData(song.get()) != nullptr; });
    return songs;
}

bool NotificationController::TypeNameHas(const ConfigSongDataItem& song, std::string_view word) {
    return engine::KeyToText(song.Types_S()).find(word) != std::string::npos;
}

void NotificationController::ShowCount(const engine::Ref<engine::Label>& label, int count) {
    if (!label) return;
    label->Owner().Parent()->SetActive(count != 0);
    label->SetNumber(count);
}

void NotificationController::OnEnabled() {
    messages_.Add(MessageBusType::LogedIntoServer, {this, &NotificationController::Count});
    messages_.Add(MessageBusType::OnBuySong, {this, &NotificationController::Count});
    Count();
}

void NotificationController::Count(const Message&) {
    PlayerDataService& player = PlayerDataService::Instance();
    const int level = player.GetPlayerData().level;
    const auto counts = [&](const SongPtr& song) {
        // A purchase lifts the level requirement.
        const bool isAvailable = song->levelUnlock <= level || player.IsSongPurchased(song.get());
        const bool isListed = song->difficulty == GameConst::NORMAL || song->difficulty == GameConst::HOT ||
                              song->difficulty == GameConst::NEW;
        if (!isAvailable || !isListed) return false;
        if (type == SongListTabType::SONGS) return !TypeNameHas(*song, "PACK");
        if (type == SongListTabType::PREMIUM) return song->levelUnlock < 0;
        // At level 5 the NORMAL tab counts unlock levels 0 to 5; a song bought early at level 8 is
        // available but not counted here. Tab types not named in these tests count nothing.
        return type == SongListTabType::NORMAL && song->levelUnlock >= 0 && song->levelUnlock <= level;
    };
    const int count = static_cast<int>(std::ranges::count_if(UnplayedSongs(), counts));
    // NORMAL and SONGS write the same entry, so whichever counts last sets it.
    if (IsMainTab(type)) NotificationsManager::Instance().SetNotifi(NotificationType::G1_playSong, count);
    ShowCount(lblNotifications, count);
}

}  // namespace game
