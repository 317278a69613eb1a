#include "game/songlists/older/LocalSongPackItem.h"

#include "engine/ui/Label.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/PlayerDataService.h"
#include "game/player/records/PlayerSongModel.h"
#include "game/songlists/older/parts/PreviewButton.h"
#include "game/songlists/stars/StarGroupUI.h"

namespace game {

SongPtr LocalSongPackItem::SongOf(LocalSongPack::LocalSongItem& item) {
    if (item.configSongDataItem) return item.configSongDataItem;
    const auto song = item.configSongDataItem = std::make_shared<ConfigSongDataItem>();
    song->id = item.id;
    song->urlAudioFile = song->urlPreview = item.urlAudioFile;
    song->songName = item.songName;
    song->beginDistanceBySecond = 1900;
    song->types_Str = "AUTO_GENERATED";
    song->Category = 1;
    song->ActionPhase = "DEFAULT";
    song->indexInList = item.index;
    return song;
}

void LocalSongPackItem::OnEnabled() {
    starter_.Arm();
    messages_.Add(MessageBusType::FavoriteChanged,
                  {*this, [this](const Message&) {
                       if (songModel_) favoriteToggle->SetSilently(LocalSong::IsFavorite(songModel_->id));
                   }});
}

void LocalSongPackItem::Setup(LocalSong::Item item) {
    songModel_ = std::move(item);
    Owner().name = nameText->text = songModel_->songName;
    indexText->text = std::to_string(songModel_->index);
    favoriteToggle->SetSilently(LocalSong::IsFavorite(songModel_->id));
    preview->Show(SongOf(*songModel_));
    const PlayerSongModel* record = LocalSong::GetSongData(songModel_->id);
    stars->Owner().SetActive(record != nullptr);
    if (record) stars->SetupStarIcons(record->star, record->crown);
}

void LocalSongPackItem::OnFavoriteChanged(bool isOn) {
    if (!songModel_) return;
    LocalSong::SetFavorite(songModel_->id, isOn);
    if (!isOn) MessageBus::Announce({MessageBusType::ResetSongsList, {}});
}

void LocalSongPackItem::OnPlayClicked() {
    if (songModel_) starter_.Start(SongOf(*songModel_));
}

}  // namespace game
