#include "game/home/widgets/Badges.h"

#include "engine/files/Preferences.h"
#include "engine/ui/Label.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConst.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/singletons/SceneSingleton.h"
#include "game/liveops/notices/NotificationsManager.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/packs/ConfigSongPack.h"

namespace game {
namespace {

SongList UnplayedSongs() {
    const auto& table = ConfigManager::Instance().configSongData();
    SongList songs = table ? table->GetAllSong() : SongList();
    std::erase_if(songs,
                  [](const SongPtr& song) { return PlayerDataService::Instance().GetSongData(song.get()) != nullptr; });
    return songs;
}

bool TypeNameHas(const ConfigSongDataItem& song, std::string_view word) {
    return engine::KeyToText(song.Types_S()).find(word) != std::string::npos;
}

bool IsMainTab(SongListTabType type) { return type == SongListTabType::NORMAL || type == SongListTabType::SONGS; }

void ShowCount(const engine::Ref<engine::Label>& label, int count) {
    if (!label) return;
    label->Owner().Parent()->SetActive(count != 0);
    label->SetNumber(count);
}

}  // namespace

void PromoteNotify::OnEnabled() {
    messages_.Add(MessageBusType::LogedIntoServer, {*this, [this](const Message&) { UpdateState(); }});
    Start(UpdateSoon());
}

engine::Routine PromoteNotify::UpdateSoon() {
    constexpr double waitForInitFirstDataSong = 0.5;
    co_await engine::Seconds(waitForInitFirstDataSong);
    UpdateState();
}

void PromoteNotify::UpdateState() {
    const auto& packs = ConfigManager::Instance().configSongPack;
    OnChanged(static_cast<int>(std::ranges::count_if(UnplayedSongs(), [&](const SongPtr& song) {
        const bool isOfPack = song->Types_S() == SongTypes::PACK || TypeNameHas(*song, "POPULAR");
        const auto pack = isOfPack && packs ? packs->GetPackContanSongId(std::to_string(song->id)) : nullptr;
        return pack && PlayerDataService::Instance().IsBoughtPack(pack->id);
    })));
}

void SongPackPromoted::OnCreated() {
    notiObj->SetActive(false);
    promoteNotify->OnChanged += {this, &SongPackPromoted::ChangedNotify};
}

void SongPackPromoted::OffNewLbl() const {
    newTagObj->SetActive(engine::ThePreferences().Int(CACHE_SHOW_NOTIFY_ALBUM, -1) == -1);
}

void SongPackPromoted::OnAlbumClick() const {
    newTagObj->SetActive(false);
    engine::ThePreferences().SetInt(CACHE_SHOW_NOTIFY_ALBUM, 1);
    engine::ThePreferences().Save();
}

void SongPackPromoted::ChangedNotify(int songCanPlay) const {
    notiObj->SetActive(songCanPlay > 0);
    if (songCanPlay <= 0) return;
    lbCount->SetNumber(songCanPlay);
    newTagObj->SetActive(false);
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
        const bool isAvailable = song->levelUnlock <= level || player.IsSongPurchased(song.get());
        const bool isListed = song->difficulty == GameConst::NORMAL || song->difficulty == GameConst::HOT ||
                              song->difficulty == GameConst::NEW;
        if (!isAvailable || !isListed) return false;
        if (type == SongListTabType::SONGS) return !TypeNameHas(*song, "PACK");
        if (type == SongListTabType::PREMIUM) return song->levelUnlock < 0;
        return type == SongListTabType::NORMAL && song->levelUnlock >= 0 && song->levelUnlock <= level;
    };
    const int count = static_cast<int>(std::ranges::count_if(UnplayedSongs(), counts));
    if (IsMainTab(type)) NotificationsManager::Instance().SetNotifi(NotificationType::G1_playSong, count);
    ShowCount(lblNotifications, count);
}

void NotificationControllerUGUI::OnNumber(const Message& message) {
    const auto* number = message.data.Find<SonglistNotificationNumber>();
    if (!number && !lblNotifications) LogV2::LogError("Missing lblNotification");
    else if (!number) ShowCount(lblNotifications, 0);
    else if (number->songlistType == type || (IsMainTab(type) && IsMainTab(number->songlistType)))
        ShowCount(lblNotifications, number->numberNotification);
}

// The badge of the favourites' tab. It never has a number, and stays as the scene has it.
class FavoriteController : public MonoSingleton<FavoriteController> {
public:
    engine::Ref<engine::Label> lblNotifications;
    SongListTabType type = SongListTabType::FARIVOTE;
    DESCRIBED(FavoriteController, lblNotifications, type)
};

}  // namespace game
