/*
 * Applies the album's rules to the tables and to the player's saved record. ProcessLoadedData
 * joins artists to their sets, SetUpFragmentData picks the notes of the current song that carry
 * fragments, GetRandomArtistConfigs draws an artist row for each fragment, and
 * AddOwnArtistFragment books what was won. Drawing changes nothing, so the caller has to book the
 * rows and settle the stars for doubles in separate steps. Progress and stars live in the save
 * record; flags, claimed sets and owed stars live in the preferences.
 */
#include "game/liveops/album/ArtistCollectionModel.h"

#include "engine/base/json/Json.h"
#include "engine/base/math/Random.h"
#include "engine/base/text/Format.h"
#include "engine/base/text/Text.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Preferences.h"
#include "game/assets/smart/AssetReferenceExtensions.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/EventFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/player/records/AccountSaves.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {

namespace {

// Asked anew at each use. Only the song start is copied, by ProcessLoadedData.
const ArtistCollectionConfig& Settings() { return Singleton::FeatureConfig().ArtistCollection.Config(); }

// Searches from the front and returns a copy, so the first of several equal rows wins. A miss
// gives a default row, which callers recognise by its empty fields.
template <class Rows, class Member>
typename Rows::value_type FirstRow(const Rows& rows, Member member, const std::string& value) {
    const auto found = std::ranges::find(rows, value, member);
    return found == rows.end() ? typename Rows::value_type() : *found;
}

// Written out at once. The readers compare with exactly 1, so any other number counts as off.
void KeepFlag(const char* key, bool isOn) {
    engine::ThePreferences().SetInt(key, isOn ? 1 : 0);
    engine::ThePreferences().Save();
}

// The set that a song belongs to. It is read from the catalogue, as the copies that a result suggests lack it.
std::string GroupOf(const ConfigSongDataItem* song) {
    // Without a song the answer is set A, the same as at the end, where neither the catalogue nor
    // the song names a group.
    if (!song) return ArtistCollectionSetId::A;
    const auto& songs = ConfigManager::Instance().configSongData();
    const SongPtr known = songs ? songs->GetSongDataItemById(song->GetCorrectSongId()) : nullptr;
    // The catalogue wins if it names a group: "C" there and "" on the song gives "C", while ""
    // there and "D" on the song gives "D".
    const std::string& group = known && !known->ArtistGroupID.empty() ? known->ArtistGroupID : song->ArtistGroupID;
    return group.empty() ? ArtistCollectionSetId::A : group;
}

// Draws one row with a chance in proportion to its weight. The pool must not be empty, as both the
// even draw and the last line need a row to return.
const ArtistFragmentConfig& DrawByWeight(const std::vector<ArtistFragmentConfig>& pool) {
    // Summed in 64 bits, so that large weights do not overflow an int. A negative weight counts as
    // 0.
    std::int64_t total = 0;
    for (const ArtistFragmentConfig& one : pool) total += std::max(one.FragmentWeight, 0);
    // When no row has a positive weight, all rows get the same chance.
    if (total < 1) return pool[engine::TheRandom().Index(pool.size())];
    auto drawn = static_cast<std::int64_t>(engine::TheRandom().Index(static_cast<std::size_t>(total)));
    for (const ArtistFragmentConfig& one : pool) {
        // Each weight takes its share off the drawn number, and the row that brings it below 0
        // wins. With weights 5, 0 and 3 and a draw of 6, the steps are 1, 1 and -2, so the third
        // row is returned; a row of weight 0 can never win.
        drawn -= std::max(one.FragmentWeight, 0);
        if (drawn < 0) return one;
    }
    return pool.back();
}

}  // namespace

// The record has to be loaded before the owed stars are paid, because they are added to the count
// inside it.
ArtistCollectionModel::ArtistCollectionModel() {
    LoadData();
    LoadClaimedCollectionRewards();
    PayOwedStars();
}

// ---------------------------------------------------------------- what is saved
void ArtistCollectionModel::LoadData() {
    // When there is nothing to load, the record is written at once as it stands, so that later
    // starts find one.
    if (!_playerData.Load()) SaveData();
}

// Writes the record and the preferences together, because PayStars changes both and flushes
// neither. AccountSaves is told last, when both are written.
void ArtistCollectionModel::SaveData() const {
    _playerData.Save();
    engine::ThePreferences().Save();  // with the stars that are still owed
    AccountSaves::OnChanged();
}

void ArtistCollectionModel::LoadClaimedCollectionRewards() {
    // Cleared first, so that loading again does not list a set twice.
    _rewardedCollectionSetIds.clear();
    for (const std::string& id :
         engine::Split(engine::ThePreferences().Text(CLAIMED_COLLECTION_REWARD_KEY), ",", engine::EmptyParts::Drop)) {
        // "A,,C" gives A and C: empty parts are dropped by the split, and parts of mere blanks
        // here.
        if (!engine::Trim(id).empty()) _rewardedCollectionSetIds.push_back(id);
    }
}

void ArtistCollectionModel::SaveClaimedCollectionRewards() const {
    // The ids are joined by commas and split at them again, so an id must not contain one.
    engine::ThePreferences().SetText(CLAIMED_COLLECTION_REWARD_KEY, engine::Join(_rewardedCollectionSetIds, ","));
    engine::ThePreferences().Save();
}

void ArtistCollectionModel::SetRuntimeArtistFragment(int count) {
    // Replaces the count and does not add to it; -3 is stored as 0.
    _playerData->ArtistFragment = std::max(count, 0);
    SaveData();
}
void ArtistCollectionModel::SetIsTutorialDone(bool isDone) {
    _playerData->IsShowCollectionTutorialDone = isDone;
    SaveData();
}
void ArtistCollectionModel::SetIsAnnouncePopupShown(bool isShown) {
    _playerData->IsAnnouncePopupShown = isShown;
    SaveData();
}

bool ArtistCollectionModel::IsCompleteFirstRandomFragment() const {
    return engine::ThePreferences().Int(FIRST_TIME_RANDOM_FRAGMENT_KEY) == 1;
}
void ArtistCollectionModel::SetIsCompleteFirstRandomFragment(bool isComplete) {
    KeepFlag(FIRST_TIME_RANDOM_FRAGMENT_KEY, isComplete);
}
bool ArtistCollectionModel::IsNewArtistComplete() const {
    return engine::ThePreferences().Int(NEW_ARTIST_COMPLETE_KEY) == 1;
}
void ArtistCollectionModel::SetIsNewArtistComplete(bool isComplete) { KeepFlag(NEW_ARTIST_COMPLETE_KEY, isComplete); }

const std::string& ArtistCollectionModel::CurrentCollectionSet() {
    // The preferences are read only while memory still says None. If they hold nothing either,
    // None is returned and the next call looks again.
    if (_currentCollectionSet == ArtistCollectionSetId::None) {
        std::string kept = engine::ThePreferences().Text(CURRENT_COLLECTION_SET_KEY);
        if (!kept.empty()) _currentCollectionSet = std::move(kept);
    }
    return _currentCollectionSet;
}
void ArtistCollectionModel::SetCurrentCollectionSet(std::string setId) {
    _currentCollectionSet = std::move(setId);
    // setId has been moved from by now, so the member is what gets written.
    engine::ThePreferences().SetText(CURRENT_COLLECTION_SET_KEY, _currentCollectionSet);
    engine::ThePreferences().Save();
}

// ---------------------------------------------------------------- the tables
void ArtistCollectionModel::ProcessLoadedData(std::vector<ArtistCollectionSetConfig> collectionConfigArray,
                                              Artists artistFragmentConfigArray) {
    // Replaces both tables as a whole and may run again with newer ones. The player's record and
    // the chosen set are kept.
    LogV2::Log("ProcessLoadedData");
    _collectionConfigArray = std::move(collectionConfigArray);
    _artistFragmentConfigArray = std::move(artistFragmentConfigArray);
    _songStart = Settings().BeginSongStart;
    // Without this, a second run would append the same artists to their sets again.
    _dicCollectionSetData.clear();
    // Remembers the set ids that have no row, so that ten artists of one such set cause one
    // warning and not ten.
    std::set<std::string> unknown;
    for (const Artist& artist : _artistFragmentConfigArray) {
        const auto row = std::ranges::find(_collectionConfigArray, artist.CollectionSetId,
                                           &ArtistCollectionSetConfig::CollectionSetId);
        if (row != _collectionConfigArray.end()) {
            // The entry is made by the set's first artist, so a set without artists gets none and
            // is missing from the set lists and from draws.
            CollectionSetData& set = _dicCollectionSetData[row->CollectionSetId];
            set.CollectionConfig = *row;
            set.ArtistFragmentConfigs.push_back(artist);
        } else if (unknown.insert(artist.CollectionSetId).second) {
            // The artist joins no set here, but stays in the artist table and can still be found
            // by id.
            LogV2::LogWarning("No CollectionConfig found for set " + artist.CollectionSetId);
        }
    }
    LogV2::Log("dicCollectionSetData: " + engine::WriteJson(GetAllCollectionSetData()));
    // A choice that the player already has stands. The emptiness test also protects begin() below.
    if (CurrentCollectionSet() != ArtistCollectionSetId::None || _dicCollectionSetData.empty()) return;
    const std::string& first = _dicCollectionSetData.begin()->first;
    if (first != ArtistCollectionSetId::None) SetCurrentCollectionSet(first);
}

ArtistFragmentConfig ArtistCollectionModel::GetArtistFragmentConfig(const std::string& artistId) const {
    return FirstRow(_artistFragmentConfigArray, &Artist::ArtistId, artistId);
}

// Returns a copy, or an empty record for an unknown set, so the questions built on it need no
// check of their own.
CollectionSetData ArtistCollectionModel::GetCollectionSetData(const std::string& collectionSetName) const {
    return _dicCollectionSetData.Or(collectionSetName, {});
}
std::vector<ArtistFragmentConfig> ArtistCollectionModel::GetArtistFragmentConfigsInSet(
    const std::string& collectionSetName) const {
    return GetCollectionSetData(collectionSetName).ArtistFragmentConfigs;
}
std::vector<CollectionSetData> ArtistCollectionModel::GetAllCollectionSetData() const {
    std::vector<CollectionSetData> all;
    for (const auto& [id, set] : _dicCollectionSetData) all.push_back(set);
    return all;
}
// Walks the same map as GetAllCollectionSetData, so the same place in both lists means the same
// set while the tables stay unchanged.
std::vector<std::string> ArtistCollectionModel::GetCollectionSetOrder() const {
    std::vector<std::string> ids;
    for (const auto& [id, set] : _dicCollectionSetData) ids.push_back(id);
    return ids;
}
// Looks only at artists that were joined to a set. One whose set has no row is answered with None,
// like an unknown artist.
std::string ArtistCollectionModel::GetCollectionSetNameBaseOnArtist(const std::string& artistId) const {
    for (const auto& [id, set] : _dicCollectionSetData) {
        if (std::ranges::count(set.ArtistFragmentConfigs, artistId, &Artist::ArtistId) > 0) return id;
    }
    return ArtistCollectionSetId::None;
}

std::string ArtistCollectionModel::GetSetNameFromId(const std::string& collectionSetId) const {
    return GetCollectionConfigFromId(collectionSetId).SetName;
}
// Searches the raw rows, so it also finds a set without artists, which GetCollectionSetData would
// answer with an empty record.
ArtistCollectionSetConfig ArtistCollectionModel::GetCollectionConfigFromId(const std::string& collectionSetId) const {
    return FirstRow(_collectionConfigArray, &ArtistCollectionSetConfig::CollectionSetId, collectionSetId);
}
ArtistCollectionSetConfig ArtistCollectionModel::GetCollectionConfigFromName(const std::string& setName) const {
    return FirstRow(_collectionConfigArray, &ArtistCollectionSetConfig::SetName, setName);
}

engine::Task<std::string> ArtistCollectionModel::GetArtistStickerKey(std::string artistId) const {
    co_return GetArtistFragmentConfig(artistId).ArtistStickerImageUrl;
}
engine::Task<engine::Ref<engine::Sprite>> ArtistCollectionModel::GetArtistStickerSprite(std::string artistId) const {
    const std::string key = co_await GetArtistStickerKey(artistId);
    // Empty both for an unknown artist and for a row without an image; no load is tried in either
    // case.
    if (key.empty()) {
        LogV2::LogError("No sticker key for artist id " + artistId);
        co_return nullptr;
    }
    co_return co_await AssetReferenceExtensions::SmartLoadAddressableWithThisKey<engine::Sprite>(key);
}

// ---------------------------------------------------------------- a song's fragments
void ArtistCollectionModel::SetUpFragmentData(NoteList noteDatas) {
    // The old places index the old notes, so they must go before the list is replaced, or
    // IsFragmentNote would read the wrong note or past the end.
    _fragmentNote.clear();
    _noteDatas = std::move(noteDatas);
    if (_noteDatas.empty()) return;
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    // Lower case, to match the names in the table of difficulties. Without a song the name is
    // empty and the usual number applies.
    const int count = GetFragmentOfSong(song ? engine::ToLower(engine::KeyToText(song->songDifficulty)) : "");
    // This is the planned number, noted even when it is 0. A chart with few suitable notes may end
    // up with fewer places than this.
    _dicFragmentNumber[song] = count;
    if (count < 1) return;

    const int last = static_cast<int>(_noteDatas.size()) - 1;
    // Turns a part of the song into a note index: with last = 200, a part of 0.25 gives 50. A
    // value that is not finite becomes 0 before the cast, whose result would otherwise be
    // undefined, and the clamp keeps the index between least and last.
    const auto place = [&](float part, int least) {
        const double at = std::floor(static_cast<double>(part) * last);
        return static_cast<int>(std::clamp<double>(std::isfinite(at) ? at : 0, least, last));
    };
    // Sorted, so that a start of 0.8 and a stop of 0.2 still mean the stretch from 0.2 to 0.8.
    const auto [from, to] = std::minmax(Settings().SpawnIntervalStart, Settings().SpawnIntervalStop);
    // The end is held at or after the start. With last = 200 and parts of 0.2 and 0.8, the window
    // runs from note 40 to note 160, both included.
    const int start = place(from, 0), end = place(to, start);
    const auto note = [this](int index) { return _noteDatas[static_cast<std::size_t>(index)]; };

    std::vector<int> candidates;
    for (int i = start; i <= end; ++i) {
        if (IsShortFragmentEligibleNote(note(i))) candidates.push_back(i);
    }
    const auto isFull = [&] { return std::ssize(_fragmentNote) >= count; };
    // Draws without putting back: the erased place cannot come up twice. The loop ends when the
    // count is reached or the window has no more notes.
    while (!candidates.empty() && !isFull()) {
        const auto drawn =
            candidates.begin() + static_cast<std::ptrdiff_t>(engine::TheRandom().Index(candidates.size()));
        _fragmentNote.push_back(*drawn);
        candidates.erase(drawn);
    }
    // If the window had too few suitable notes, the rest is taken in order from its end onward.
    // With 5 planned and 3 found, the next 2 suitable notes follow. Notes before the window are
    // not used, and the last one in it may be taken already, hence the second test.
    for (int i = end; i <= last && !isFull(); ++i) {
        if (IsShortFragmentEligibleNote(note(i)) && !IsFragmentNote(i)) _fragmentNote.push_back(i);
    }
}

// Only looks up what SetUpFragmentData noted, and gives 0 for a song not planned yet. The key is
// the pointer, so another copy of the same song is not found.
int ArtistCollectionModel::GetFragmentOfSong(const SongPtr& song) const {
    const auto planned = _dicFragmentNumber.find(song);
    return planned == _dicFragmentNumber.end() ? 0 : planned->second;
}

int ArtistCollectionModel::GetFragmentOfSong(const std::string& songDifficulty) {
    using Counts = NumberOfFragmentByDifficulty;
    // Each name leads to the field that holds its number, so a new difficulty needs just one more
    // pair here. Names are compared exactly, so the caller must pass lower case.
    static constexpr std::pair<std::string_view, int Counts::*> kNames[] = {
        {"easy", &Counts::Easy},     {"normal", &Counts::Normal}, {"hard", &Counts::Hard},
        {"master", &Counts::Master}, {"expert", &Counts::Expert}, {"hell", &Counts::Hell}};
    static constexpr int kUsual = 5;
    const auto& counts = Settings().NumberOfFragmentByDifficulty;
    const auto* known = std::ranges::find(kNames, songDifficulty, [](const auto& name) { return name.first; });
    // The usual 5 stands in when the settings have no numbers or the name is unknown. A known
    // difficulty set to 0 stays 0, and its songs get no fragments.
    return counts && known != std::end(kNames) ? (*counts).*(known->second) : kUsual;
}

bool ArtistCollectionModel::IsShortFragmentEligibleNote(const NotePtr& noteData) {
    return noteData && (noteData->type == NoteDataType::Single || noteData->type == NoteDataType::Multi);
}
bool ArtistCollectionModel::IsFragmentNote(int noteIndex) const {
    return std::ranges::count(_fragmentNote, noteIndex) > 0;
}
// The places are valid indices because SetUpFragmentData fills them from the very list they are
// looked up in.
bool ArtistCollectionModel::IsFragmentNote(const NotePtr& note) const {
    return note && std::ranges::any_of(_fragmentNote,
                                       [&](int index) { return _noteDatas[static_cast<std::size_t>(index)] == note; });
}

// ---------------------------------------------------------------- the draw
std::vector<ArtistFragmentConfig> ArtistCollectionModel::GetRandomArtistConfigs(int numberFragment) const {
    if (numberFragment <= 0 || _collectionConfigArray.empty() || _artistFragmentConfigArray.empty()) return {};
    // A new player's first pack holds a chosen artist.
    const std::string name = GetAllArtistOwn().empty() ? engine::Trim(Settings().FirstRollArtist) : "";
    const auto isNamed = [&](const Artist& row) {
        // The setting may hold either the id or the name of the artist, in any case.
        return engine::SameInAnyCase(row.ArtistId, name) || engine::SameInAnyCase(row.ArtistName, name);
    };
    const auto forced =
        name.empty() ? _artistFragmentConfigArray.end() : std::ranges::find_if(_artistFragmentConfigArray, isNamed);
    const bool isForced = forced != _artistFragmentConfigArray.end() && !forced->ArtistId.empty();
    if (!name.empty() && !isForced)
        LogV2::LogWarning("First roll artist '" + name + "' is not found in ArtistFragmentConfigArray");

    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    // The id is looked up in the set table, so a group without a row comes back empty and takes
    // the error path below.
    const std::string set = GetCollectionConfigFromId(GroupOf(song.get())).CollectionSetId;
    Artists drawn;
    if (!set.empty() && set != ArtistCollectionSetId::None) drawn = GetFragmentsFromSet(set, numberFragment);
    else if (!isForced)
        LogV2::LogError("Can not map song " + (song ? song->songName : "") + " to any artist collection set");
    if (!isForced) return drawn;

    // The chosen artist is then the whole pack, one row even if more fragments were asked for.
    if (drawn.empty()) return {*forced};
    const auto same = std::ranges::find_if(
        drawn, [&](const Artist& row) { return engine::SameInAnyCase(row.ArtistId, forced->ArtistId); });
    // The chosen artist comes first and the pack keeps its size. With X chosen, B, C becomes X, C,
    // while B, C, X becomes X, C, B.
    if (same == drawn.end()) drawn.front() = *forced;
    else std::iter_swap(drawn.begin(), same);
    return drawn;
}

// Complete artists are drawn, too: what they get twice becomes stars.
std::vector<ArtistFragmentConfig> ArtistCollectionModel::GetFragmentsFromSet(const std::string& collectionSetName,
                                                                             int maxFragments) const {
    Artists pool;
    for (Artist artist : GetArtistFragmentConfigsInSet(collectionSetName)) {
        const int owned = _playerData->GetOwnArtistFragmentNumber(artist.ArtistId);
        const int missing = artist.FragmentNumber - owned;
        // True for an artist whose row asks for no fragments and of whom the player owns none, so
        // such an artist is never drawn here.
        if (missing < 1 && owned == 0 && !IsArtistEnough(artist.ArtistId)) continue;
        // Changes the copy and not the table: the row now says what is still missing. With 5
        // needed and 3 owned it says 2, and with all 5 owned it says 1.
        artist.FragmentNumber = std::max(missing, 1);
        pool.push_back(std::move(artist));
    }
    Artists drawn;
    if (pool.empty()) return drawn;
    // Rows are put back after each draw, so one artist can come several times, each time with the
    // count that was missing before the draw.
    for (int i = 0; i < maxFragments; ++i) drawn.push_back(DrawByWeight(pool));
    return drawn;
}

// ---------------------------------------------------------------- what the player has
float ArtistCollectionModel::GetOwnArtistFragmentNumber(const std::string& artistId) const {
    return static_cast<float>(_playerData->GetOwnArtistFragmentNumber(artistId));
}
ArtistCollectionData::Owned ArtistCollectionModel::GetOwnArtistFragmentInSet(
    const std::string& collectionSetName) const {
    return _playerData->GetOwnArtistFragmentInSet(GetCollectionSetData(collectionSetName));
}
ArtistCollectionData::Owned ArtistCollectionModel::GetCompleteStickerInSet(const std::string& collectionSetName) const {
    Owned complete;
    for (const auto& [artist, count] : GetOwnArtistFragmentInSet(collectionSetName)) {
        // Being enough is judged by the artist table, so a fragment count alone does not make a
        // sticker complete.
        if (IsArtistEnough(artist)) complete[artist] = count;
    }
    return complete;
}
int ArtistCollectionModel::GetNumberCompleteStickerInSet(const std::string& collectionSetName) const {
    return static_cast<int>(GetCompleteStickerInSet(collectionSetName).size());
}

bool ArtistCollectionModel::IsCollectionSetOpen(const std::string& collectionSetName) const {
    // An artist listed with 0 fragments does not open the set.
    return std::ranges::any_of(GetOwnArtistFragmentInSet(collectionSetName),
                               [](const auto& owned) { return owned.second > 0; });
}

bool ArtistCollectionModel::IsCollectionSetComplete(const std::string& collectionSetName) const {
    // A longer name is read letter by letter, each letter being a set: "ABD" needs A, B and D. An
    // unknown letter makes the whole name incomplete. The call for one letter goes straight to the
    // check of its artists, so the recursion is one level deep.
    if (collectionSetName.size() > 1) {
        for (const char letter : collectionSetName) {
            const std::string set(1, letter);
            if (!_dicCollectionSetData.Has(set)) {
                LogV2::LogError(engine::Format("Invalid collection set name: {0} and invalid character: {1}",
                                               collectionSetName, set));
                return false;
            }
            if (!IsCollectionSetComplete(set)) return false;
        }
        return true;
    }
    const Artists artists = GetArtistFragmentConfigsInSet(collectionSetName);
    // all_of is true for an empty list, so without the first test an unknown or empty set would
    // count as complete.
    return !artists.empty() &&
           std::ranges::all_of(artists, [this](const Artist& artist) { return IsArtistEnough(artist.ArtistId); });
}

bool ArtistCollectionModel::IsArtistEnough(const std::string& artistId) const {
    const auto artist = std::ranges::find(_artistFragmentConfigArray, artistId, &Artist::ArtistId);
    // Without this test, an artist who needs 0 fragments would be complete with none owned.
    if (artist == _artistFragmentConfigArray.end() || artist->FragmentNumber <= 0) return false;
    return _playerData->GetOwnArtistFragmentNumber(artistId) >= artist->FragmentNumber;
}

void ArtistCollectionModel::AddOwnArtistFragment(const std::string& artistId, int fragmentNumber) {
    // Added first, since the test below reads the new count. The flag is only raised here;
    // lowering it is up to the caller.
    _playerData->AddOwnArtistFragment(artistId, fragmentNumber);
    if (IsArtistEnough(artistId)) SetIsNewArtistComplete(true);
    SaveData();
}

void ArtistCollectionModel::OnNewArtistComplete(const std::string& artistId) {
    // Lists an id once, however often its completion is reported.
    if (!IsHasJustComplete(artistId)) NewArtistComplete.push_back(artistId);
}
bool ArtistCollectionModel::IsHasJustComplete(const std::string& artistId) const {
    return std::ranges::count(NewArtistComplete, artistId) > 0;
}

// ---------------------------------------------------------------- stars for doubles
ArtistCollectionModel::Exchange ArtistCollectionModel::ExchangeOf(const Artist& drawn) const {
    // A double is an artist complete before this pack, so the whole row turns into stars. One on
    // the just-completed list does not count as a double, so the answer depends on whether that
    // list was updated before the call.
    if (IsArtistEnough(drawn.ArtistId) && !IsHasJustComplete(drawn.ArtistId))
        return {true, std::max(drawn.FragmentNumber, 0)};
    const int needed = GetArtistFragmentConfig(drawn.ArtistId).FragmentNumber;
    // Otherwise only the surplus over the full need pays: a row of 7 with 5 needed gives 2 stars,
    // and a row of 3 gives none.
    return {false, std::max(drawn.FragmentNumber - needed, 0)};
}

void ArtistCollectionModel::OweStars(const Artists& drawn) const {
    int owed = engine::ThePreferences().Int(OWED_STICKER_STAR_KEY);
    // Adds to what is owed already: with 4 owed, rows worth 1 and 2 make it 7. Writing it at once
    // lets the debt survive if the game ends early.
    for (const Artist& one : drawn) owed += ExchangeOf(one).stars;
    engine::ThePreferences().SetInt(OWED_STICKER_STAR_KEY, owed);
    engine::ThePreferences().Save();
}

// Raises the star count and lowers the debt by the same amount, so stars shown in the pack are not
// paid again at the next start. Neither change is flushed here; the caller must follow with
// SaveData.
void ArtistCollectionModel::PayStars(int stars) {
    SetStickerStar(StickerStar() + stars);
    const int owed = engine::ThePreferences().Int(OWED_STICKER_STAR_KEY);
    // Stops at 0: with 5 owed, paying 2 leaves 3, and paying 8 leaves 0.
    if (owed > 0) engine::ThePreferences().SetInt(OWED_STICKER_STAR_KEY, std::max(owed - stars, 0));
}

void ArtistCollectionModel::PayOwedStars() {
    const int owed = engine::ThePreferences().Int(OWED_STICKER_STAR_KEY);
    if (owed <= 0) return;
    // Pays the full debt, which brings it to 0, so a second call ends at the test above. The save
    // then writes the stars and the cleared debt together.
    PayStars(owed);
    SaveData();
}

}  // namespace game
