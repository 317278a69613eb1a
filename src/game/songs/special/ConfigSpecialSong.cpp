#include "game/songs/special/ConfigSpecialSong.h"

#include "game/config/ConfigManager.h"
#include "game/player/PlayerDataService.h"
#include "game/sdk/GeoLocationManager.h"
#include "game/songs/summary/ConfigSongDataSummary.h"

namespace game {

SongPtr ConfigSpecialSongItem::GetSongItem() {
    if (song_) return song_;
    song_ = std::make_shared<ConfigSongDataItem>();
    song_->indexInList = index;
    song_->id = id;
    song_->songName = name;
    song_->singerName = author;
    song_->types_Str = type;
    song_->IsLocalFile = isLocal == 1;
    song_->versionNoteData = static_cast<float>(versionMidi);
    song_->versionAudioFile = static_cast<float>(versionMP3);
    song_->urlNoteData = midiURL;
    song_->urlAudioFile = song_->urlAudioFile2 = mp3URL;
    song_->urlPreview = previewURL;
    song_->isCrypto = isCrypto;
    song_->gameSpeedIncrease = speedIncreaseLoop;
    song_->str_SongClip = songTrackClip;
    song_->str_SongSpeed = songTrackSpeed;
    song_->beginDistanceBySecond = static_cast<float>(beginDistanceBySecond);
    song_->addExtraDistance = static_cast<float>(startDistance);
    song_->Category = category;
    song_->ActionPhase = actionPhase;
    song_->isChangePitch = isChangePitch;
    song_->coverUrl = coverURL;
    song_->zrmID = zrmID;
    return song_;
}
bool ConfigSpecialSongItem::SongIsContry(std::string_view countryCode) const {
    return country == "all" || (!country.empty() && country.find(countryCode) != country.npos);
}

void ConfigSpecialSong::SummarySongID() {
    ConfigSongDataSummary& summary = ConfigManager::Instance().Summary();
    for (const Record& item : records) {
        const SongPtr song = item->GetSongItem();
        ConfigSongDataSimple& entry = summary.listSongDataSimple[item->id] = {};
        entry.ID = song->id;
        entry.songName = song->songName;
        entry.singerName = song->singerName;
        entry.songUnlockType = song->Types_S();
        entry.songConfigType = SongConfigType::Special;
    }
}

ConfigSpecialSong::Records ConfigSpecialSong::OfCountry() const {
    const std::string country = GeoLocationManager::Instance().GetCountryCode();
    Records items;
    std::ranges::copy_if(records, std::back_inserter(items),
                         [&](const Record& item) { return item->SongIsContry(country); });
    return items;
}
const ConfigSpecialSong::Records& ConfigSpecialSong::GetSongSpecialDataItems() {
    if (!sorted_) {
        sorted_ = OfCountry();
        std::ranges::stable_sort(*sorted_, {}, [](const Record& item) { return item->index; });
    }
    return *sorted_;
}
SongList ConfigSpecialSong::GetFavoriteSongs() const {
    const PlayerDataModel& player = PlayerDataService::Instance().GetPlayerData();
    SongList songs;
    for (const Record& item : OfCountry()) {
        const SongPtr song = item->GetSongItem();
        if (player.IsFavorite(song->GetCorrectSongId())) songs.push_back(song);
    }
    return songs;
}
ConfigSpecialSong::Record ConfigSpecialSong::GetSongDataById(int songId) const {
    const Records items = OfCountry();
    const auto found = std::ranges::find(items, songId, [](const Record& item) { return item->id; });
    return found == items.end() ? nullptr : *found;
}

}  // namespace game
