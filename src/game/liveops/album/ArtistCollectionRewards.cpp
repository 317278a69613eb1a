// What full pages of the album pay, once each.
#include "engine/base/math/Numbers.h"
#include "engine/base/math/Random.h"
#include "engine/base/text/Format.h"
#include "engine/base/text/Text.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/album/ArtistCollectionModel.h"
#include "game/liveops/events/EventSession.h"
#include "game/player/PlayerDataService.h"
#include "game/player/currency/CoinsForSongs.h"
#include "game/player/currency/CurrencySignals.h"
#include "game/player/records/PlayerSongModel.h"
#include "game/rewards/RewardSongs.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/unlock/SongUtilities.h"

namespace game {

namespace {

// Caps the list TryResolveUnlockableSongId draws from: with eight songs that can be given, the
// draw is among the first five in table order.
constexpr std::size_t kSongsToChooseFrom = 5;

// The sets of an album, in whatever order a table shows them.
std::string LettersOf(std::string id) {
    // Sorting gives every order of the same letters one spelling, so "CAB" and "ABC" both become
    // "ABC" and compare as the same set.
    if (id != ArtistCollectionSetId::None) std::ranges::sort(id);
    return id;
}

// A song entry counts as at least one song, even if its amount is 0 or negative, and as at most
// 1000; other items count as none.
int SongsIn(const Item& reward) { return reward.Id == ItemName::SONG ? std::clamp(reward.Amount(), 1, 1000) : 0; }
int SongsIn(const std::vector<Item>& rewards) {
    int songs = 0;
    for (const Item& reward : rewards) songs += SongsIn(reward);
    return songs;
}

// Counts the player's records by the unlock method that GiveSongs passes to UnlockSong. The two
// must stay the same, or GetRewards misjudges what claimed sets have paid.
int SongsGiven() {
    const auto records = PlayerDataService::Instance().GetPlayerData().PlayerSongs();
    return static_cast<int>(
        std::ranges::count(records, UNLOCK_METHOD::ARTIST_COLLECTION, &PlayerSongModel::unlockMethod));
}

// Splits a promise into the songs that can be had and coins for the rest. With entries of 3 and 4
// songs and 5 to be had, the first keeps 3, the second gets 2, and Worth is asked about the
// missing 2.
std::vector<Item> Payable(const std::vector<Item>& promised, int songs) {
    const int coins = CoinsForSongs::Worth(SongsIn(promised) - songs);
    // Without coins to add, the promise goes back as it stands, song amounts included.
    if (coins == 0) return promised;
    std::vector<Item> rewards;
    for (Item reward : promised) {
        if (reward.Id == ItemName::SONG) {
            reward.SetAmount(std::min(SongsIn(reward), songs));
            songs -= reward.Amount();
            // An entry left with no songs is dropped, since SongsIn would count its 0 as one song
            // again.
            if (reward.Amount() == 0) continue;
        }
        rewards.push_back(std::move(reward));
    }
    auto others = std::ranges::find(rewards, ItemName::COIN, &Item::Id);
    // The new coin entry starts at zero, so the sum below works alike for it and for coins the set
    // promised itself.
    if (others == rewards.end()) others = rewards.insert(others, {ItemName::COIN, {{ItemDataKey::AMOUNT, "0"}}});
    others->SetAmount(engine::SaturatingAdd(others->Amount(), coins));
    return rewards;
}

// Takes the first row that matches either way: the correct id in any case, or the plain id
// exactly. Null means there is no table or no such song.
SongPtr FindSong(const std::string& id) {
    const auto& songs = ConfigManager::Instance().configSongData();
    if (!songs) return nullptr;
    const auto found = std::ranges::find_if(songs->records, [&](const SongPtr& song) {
        return engine::SameInAnyCase(song->GetCorrectSongId(), id) || song->IdToString() == id;
    });
    return found == songs->records.end() ? nullptr : *found;
}

}  // namespace

bool ArtistCollectionModel::IsCollectionSetRewardClaimed(const std::string& collectionSetName) const {
    return std::ranges::any_of(_rewardedCollectionSetIds, [wanted = LettersOf(collectionSetName)](const auto& id) {
        return LettersOf(id) == wanted;
    });
}

// While the game has no coins, a set that holds some waits for them; so does one of songs, for which coins stand in
// when there are too few left.
bool ArtistCollectionModel::CanPay(const std::string& collectionSetId) const {
    // With coins on, any shortage of songs can be made good. With them off, GiveCoins would pay
    // nothing, so a set of 3 songs has to wait when only 2 are left.
    if (Singleton::FeatureConfig().CurrencyConfig.IsEnabled()) return true;
    const std::vector<Item> rewards = GetCollectionConfigFromId(collectionSetId).GetRewardDatas();
    return std::ranges::count(rewards, ItemName::COIN, &Item::Id) == 0 && SongsIn(rewards) <= RewardSongs::CountLeft();
}

// The sets that were claimed first got songs.
std::vector<Item> ArtistCollectionModel::GetRewards(const std::string& collectionSetId) const {
    const auto promised = [this](const std::string& id) { return GetCollectionConfigFromId(id).GetRewardDatas(); };
    // An open set is measured against the songs left now, so its answer can change until it is
    // claimed.
    if (!IsCollectionSetRewardClaimed(collectionSetId))
        return Payable(promised(collectionSetId), RewardSongs::CountLeft());
    // For a claimed set the split is worked out again from the songs given so far, handed out in
    // order of claiming. With 7 given and two claimed sets of 5 each, the first shows 5 songs, the
    // second 2 and coins for 3.
    int songs = SongsGiven();
    for (const std::string& id : _rewardedCollectionSetIds) {
        if (LettersOf(id) == LettersOf(collectionSetId)) break;
        songs = std::max(songs - SongsIn(promised(id)), 0);
    }
    return Payable(promised(collectionSetId), songs);
}

// A set without a row, as when the layout has lost a page, has nothing to pay and stays open.
bool ArtistCollectionModel::CanClaimReward(const std::string& collectionSetId) const {
    return collectionSetId != ArtistCollectionSetId::None &&
           !GetCollectionConfigFromId(collectionSetId).CollectionSetId.empty() &&
           IsCollectionSetComplete(collectionSetId) && !IsCollectionSetRewardClaimed(collectionSetId) &&
           CanPay(collectionSetId);
}

// The recorded id is what makes CanClaimReward refuse the set in later calls. It goes to the end
// of the list because GetRewards reads the list as the order of claiming. The rewards must be
// worked out before it is added, or GetRewards would take the set for a claimed one.
bool ArtistCollectionModel::TriggerCheckAndRewardForSet(const std::string& collectionSetId) {
    if (!_signalBus || !CanClaimReward(collectionSetId)) return false;
    bool isPaid = false;
    return PayOnce(
        isPaid, [&] { RewardWhenComplete(collectionSetId, _signalBus); },
        [&] {
            _rewardedCollectionSetIds.push_back(collectionSetId);
            SaveClaimedCollectionRewards();
        });
}

void ArtistCollectionModel::RewardWhenComplete(const std::string& id, SignalBus* signalBus) {
    if (!signalBus) return LogV2::LogWarning("RewardWhenComplete: SignalBus is null");
    // From here on the list holds what this payment really gave, not what was promised.
    _tempRewardItems.clear();
    std::set<std::string> excludedSongIds;
    // The rewards are worked out once, before the first song is unlocked, so the unlocks do not
    // change the split halfway. The excluded ids are shared by all song entries.
    for (const Item& reward : GetRewards(id)) {
        if (reward.Id == ItemName::SONG) GiveSongs(reward, excludedSongIds, *signalBus);
        else if (reward.Id == ItemName::COIN) GiveCoins(reward, *signalBus);
        else LogV2::LogWarning("RewardWhenComplete: Unknown reward type '" + reward.Id + "'");
    }
}

void ArtistCollectionModel::GiveSongs(const Item& reward, std::set<std::string>& excludedSongIds,
                                      SignalBus& signalBus) {
    for (int i = 0, count = SongsIn(reward); i < count; ++i) {
        const std::string songId = ResolveSongRewardId(reward, excludedSongIds);
        const SongPtr song = songId.empty() ? nullptr : FindSong(songId);
        if (!song) {
            LogV2::LogWarning(songId.empty() ? "RewardWhenComplete: Cannot resolve valid song reward"
                                             : "RewardWhenComplete: Cannot find song config for id: " + songId);
            // A song that cannot be resolved or found is skipped, and the loop goes on with the
            // next.
            continue;
        }
        SongUtilities::UnlockSong(*song, UNLOCK_METHOD::ARTIST_COLLECTION, "artist_collection_reward", &signalBus);
        // Each song is noted as an item of its own with amount 1 and the id that was drawn, so a
        // reward of 3 songs leaves up to three items.
        Item given{ItemName::SONG, {}};
        given.SetAmount(1);
        given.SetData(ItemDataKey::SONG_ID, songId);
        _tempRewardItems.push_back(std::move(given));
        excludedSongIds.insert(songId);
        LogV2::Log("RewardWhenComplete: Unlocked song songId: " + songId);
    }
}

void ArtistCollectionModel::GiveCoins(const Item& reward, SignalBus& signalBus) {
    const int amount = reward.Amount();
    // Returns before anything is noted, so _tempRewardItems lists coins only if the signal was
    // fired.
    if (amount <= 0 || !Singleton::FeatureConfig().CurrencyConfig.IsEnabled()) return;
    signalBus.Fire(ModifyCurrencySignal<CurrencyType>{CurrencyType::Coin, amount, {}});
    Item given{reward.Id, {}};
    given.SetAmount(amount);
    given.SetData(ItemDataKey::TYPE, reward.Id);
    _tempRewardItems.push_back(std::move(given));
    LogV2::Log(engine::Format("RewardWhenComplete: Rewarded {0} coins", amount));
}

// Falls back on a random song of the reward's difficulty when the table offers none. The result
// may be empty, which GiveSongs checks.
std::string ArtistCollectionModel::ResolveSongRewardId(const Item& rewardItem,
                                                       const std::set<std::string>& excludedSongIds) {
    std::string id;
    if (TryResolveUnlockableSongId(rewardItem.GetData(ItemDataKey::ID), excludedSongIds, id)) return id;
    return SongUtilities::GetRandomUnlockableSongIdByDifficulty(rewardItem.Difficulty(), excludedSongIds);
}

// One of the first locked songs, whatever the reward itself names.
bool ArtistCollectionModel::TryResolveUnlockableSongId(const std::string& /*rawSongId*/,
                                                       const std::set<std::string>& excludedSongIds,
                                                       std::string& resolvedSongId) {
    // Emptied first, so that a false result leaves no old id behind.
    resolvedSongId.clear();
    const auto& songs = ConfigManager::Instance().configSongData();
    std::vector<std::string> locked;
    // Without a table the loop runs over an empty list and the method returns false.
    for (const SongPtr& song : songs ? songs->records : SongList()) {
        const std::string& id = song->GetCorrectSongId();
        if (id.empty() || excludedSongIds.contains(id) || !SongUtilities::CanBeGiven(*song)) continue;
        locked.push_back(id);
        if (locked.size() == kSongsToChooseFrom) break;
    }
    if (locked.empty()) return false;
    resolvedSongId = engine::TheRandom().Pick(locked);
    return true;
}

}  // namespace game
