#include "game/songs/table/SongTables.h"

#include "game/songs/summary/ConfigSongDataSummary.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {

SongTables::SongTables() : summary_(std::make_shared<ConfigSongDataSummary>()) {}

void SongTables::SetConfigSongData(Table table) {
    main_ = std::move(table);
    if (!main_) return;
    main_->mSongType = SongConfigType::Main;
    main_->SummarySongID();
    main_->FixWrongData();
    main_->FilterCountry();
    main_->FilterOutTutorialSongs();
    main_->FilterOutSubSongs();
    if (OnAfterMainSongDataProcessed) OnAfterMainSongDataProcessed(*main_);
}

void SongTables::Install(Table& place, Table table, SongConfigType type) {
    place = std::move(table);
    if (!place) return;
    place->mSongType = type;
    place->SummarySongID();
}
void SongTables::SetConfigGenreSong(Table table) { Install(genre_, std::move(table), SongConfigType::Genre); }
void SongTables::SetConfigOnlineSong(Table table) { Install(online_, std::move(table), SongConfigType::Online); }
void SongTables::SetConfigSongShard(Table table) { Install(shard_, std::move(table), SongConfigType::SongShard); }

void SongTables::ClearSongData() {
    main_.reset();
    summary_ = std::make_shared<ConfigSongDataSummary>();
}

}  // namespace game
