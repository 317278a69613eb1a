#include "game/songs/unlock/SongUtilities.h"

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/packs/ConfigSongPack.h"
#include "game/songs/rows/SongCovers.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/unlock/SongUnlockRule.h"

namespace game {
namespace {

constexpr int kRemovesLevels = 1;  // an option of the test of song suggestions

std::optional<bool> IsPackBought(const ConfigSongDataItem& song) {
    const auto& packs = ConfigManager::Instance().configSongPack;
    if (static_cast<UnlockKind>(song.levelUnlock) != UnlockKind::Pack || !packs) return {};
    if (const auto pack = packs->GetPackContanSongId(song.GetCorrectSongId())) {
        return PlayerDataService::Instance().IsBoughtPack(pack->id);
    }
    LogV2::LogError("Unexpect dataPack is null, " + song.IdToString());
    return {};
}

}  // namespace

bool SongUtilities::IsSongUnlock(const ConfigSongDataItem& song) {
    PlayerDataService& service = PlayerDataService::Instance();
    PlayerDataModel& player = service.GetPlayerData();
    const std::shared_ptr<PlayerSongModel> record = player.GetPlayerSongData(song.GetCorrectSongId());
    return IsUnlocked(
        song, {.level = player.Level(),
               .isBought = service.IsSongPurchased(&song),
               .isPackBought = IsPackBought(song),
               .record = record.get(),
               .isSongOfTheDay = GlobalService::Instance().IsSongOfTheDay(song.zrmID, song.id),
               .removesLevels = AbtestController::Instance().GetOptionAb("AB_SONG_SUGGESTION") == kRemovesLevels,
               .boughtTag = ConfigManager::Instance().GameConfigsFrb().AmazonSongTag});
}

void SongUtilities::UnlockSong(const ConfigSongDataItem& song, int unlockMethodType, const std::string& unlockMethod,
                               SignalBus* signalBus) {
    PlayerDataModel& player = PlayerDataService::Instance().GetPlayerData();
    if (!IsOwnedByPlayer(song)) {
        player.SetSongData(song, unlockMethodType == UNLOCK_METHOD::REWARD_AD, unlockMethodType);
        player.SetUnlockMethod(&song, unlockMethodType, unlockMethod);
    }
    PlayerDataService::Instance().ForceSave(true);
    if (signalBus) signalBus->Fire(SongUnlockSignal{song.GetCorrectSongId()});
}

bool SongUtilities::IsOwnedByPlayer(const ConfigSongDataItem& song) {
    return PlayerDataService::Instance().GetSongData(&song) != nullptr;
}

std::string SongUtilities::GetRandomUnlockableSongIdByDifficulty(std::string_view difficulty,
                                                                 const std::set<std::string>& excludedSongIds) {
    const auto& songs = ConfigManager::Instance().configSongData();
    if (difficulty.empty() || !songs) return "";
    SongList drawn;
    std::ranges::copy_if(songs->records, std::back_inserter(drawn),
                         [&](const SongPtr& song) { return engine::SameInAnyCase(song->difficulty, difficulty); });
    engine::TheRandom().Shuffle(drawn);
    for (const SongPtr& song : drawn) {
        const std::string& id = song->GetCorrectSongId();
        if (!id.empty() && !excludedSongIds.contains(id) && !IsSongUnlock(*song)) return id;
    }
    return "";
}

std::string SongUtilities::GetCoverImageUrl(ConfigSongDataItem& song) {
    CheckValidSongCover(song, song.genre);
    return song.squareCover;
}

}  // namespace game
