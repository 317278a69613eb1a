#pragma once
#include <limits>

#include "engine/base/events/FunctionRef.h"
#include "game/songs/ConfigSongDataItem.h"

// Which songs can be given away, how one is given, and how it is started.
namespace game::RewardSongs {

SongPtr Find(int id);  // null when the catalogue has none
// The first songs of the pool that pass the test, each once.
SongList Pick(const SongList& pool, int limit, engine::FunctionRef<bool(const ConfigSongDataItem&)> test);
SongList Catalogue();
SongList Offerable(bool open);  // the open, or the locked, songs of the tab "All" and of other countries

int CountLeft();   // songs that can still be given
bool IsAnyLeft();  // CountLeft() > 0, without counting them all
// Locked songs that can be given: the first ones of the tab "All", then of other countries.
SongList Givable(int limit = std::numeric_limits<int>::max());
// The song in the chest that interstitials fill: the first locked video song without versions. Null when none is left.
SongPtr NextChestSong();
// Video songs without a record, as copies that cards show as open.
SongList FreeCopies(int limit, bool withSongOfTheDay);

// Makes the song the player's, and saves at once. An UNLOCK_METHOD, and a word for analytics.
void Give(const ConfigSongDataItem& song, int unlockMethod, const std::string& unlockType = {});
// Starts it behind the song's transition, from a menu or a result.
void Play(const SongPtr& song, const std::string& from, const std::string& playType = {});

}  // namespace game::RewardSongs
