#include "game/songs/unlock/SongUtilities.h"

#include "engine/base/math/Random.h"
#include "engine/base/text/Text.h"
#include "game/app/SceneManager.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/covers/SongCovers.h"
#include "game/songs/packs/ConfigSongPack.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/unlock/SongUnlockRule.h"
#include "game/ui/images/ImageFactory.h"
#include "game/ui/transitions/ITransitionManager.h"

namespace game {
namespace {

std::optional<bool> IsPackBought(const ConfigSongDataItem& song) {
    const auto& packs = ConfigManager::Instance().configSongPack;
    if (static_cast<UnlockKind>(song.levelUnlock) != UnlockKind::Pack || !IsOfPack(song.Types_S()) || !packs) return {};
    if (const auto pack = packs->GetPackContanSongId(song.GetCorrectSongId())) {
        return PlayerDataService::Instance().IsBoughtPack(pack->id);
    }
    LogV2::LogError("Unexpect dataPack is null, " + song.IdToString());
    return {};
}

engine::Task<> ChangeToPlayAfter(engine::Task<> covering, std::function<void()> onBeforeSceneLoad) {
    if (covering) co_await covering;
    if (onBeforeSceneLoad) onBeforeSceneLoad();
    SceneManager::SetSmoothChangeToMainGame();
}

engine::Task<SongUtilities::Cover> CoverAt(std::string url) {
    if (url.empty()) co_return nullptr;
    const LoadedCover cover = co_await LoadCover(url);
    if (!cover.error.empty()) LogV2::LogError("[SongUtilities] Failed to load cover from URL: " + url);
    co_return cover.sprite;
}

engine::Task<> HandOver(engine::Task<SongUtilities::Cover> loading, SongUtilities::OnCover onComplete) {
    const SongUtilities::Cover cover = co_await loading;
    if (onComplete) onComplete(cover);
}

}  // namespace

bool SongUtilities::IsSongUnlock(const ConfigSongDataItem& song) {
    PlayerDataService& service = PlayerDataService::Instance();
    PlayerDataModel& player = service.GetPlayerData();
    const std::shared_ptr<PlayerSongModel> record = player.GetPlayerSongData(song.GetCorrectSongId());
    return IsUnlocked(song, {.level = player.Level(),
                             .isBought = service.IsSongPurchased(&song),
                             .isPackBought = IsPackBought(song),
                             .record = record.get(),
                             .isSongOfTheDay = GlobalService::Instance().IsSongOfTheDay(song.zrmID, song.id),
                             .removesLevels = ConfigManager::Instance().SongSuggestionOption().isRemoveLevel()});
}

void SongUtilities::UnlockSong(const ConfigSongDataItem& song, int unlockMethodType, const std::string& unlockMethod,
                               SignalBus* signalBus) {
    PlayerDataModel& player = PlayerDataService::Instance().GetPlayerData();
    if (!IsOwnedByPlayer(song)) {
        player.SetSongData(song, unlockMethodType == UNLOCK_METHOD::REWARD_AD, unlockMethodType);
        player.SetUnlockMethod(&song, unlockMethodType, unlockMethod);
    }
    PlayerDataService::Instance().ForceSave(true);
    GiveSongsOfBoughtVersions();
    if (signalBus) signalBus->Fire(SongUnlockSignal{song.GetCorrectSongId()});
}

void SongUtilities::GiveSongsOfBoughtVersions() {
    const auto& songs = ConfigManager::Instance().configSongData();
    PlayerDataModel& player = PlayerDataService::Instance().GetPlayerData();
    if (!songs) return;
    for (const auto& record : player.PlayerSongs()) {
        if (record->unlockMethod != UNLOCK_METHOD::COIN) continue;
        const SongPtr version = songs->GetSongDataItemById(record->id);
        const SongPtr song = version ? version->ParentSong.lock() : nullptr;
        if (!song || IsOwnedByPlayer(*song)) continue;
        player.SetUnlockMethod(song.get(), UNLOCK_METHOD::COIN, record->songUnlockType);
        PlayerDataService::Instance().ForceSave(true);
    }
}

bool SongUtilities::CanBeGiven(const ConfigSongDataItem& song) {
    const auto kind = static_cast<UnlockKind>(song.levelUnlock);
    return (kind == UnlockKind::Video || kind == UnlockKind::PackReward) && !IsSongUnlock(song) &&
           !IsOwnedByPlayer(song);
}

bool SongUtilities::IsOwnedByPlayer(const ConfigSongDataItem& song) {
    PlayerDataService& player = PlayerDataService::Instance();
    const auto record = player.GetSongData(&song);
    return player.IsSongPurchased(&song) || (record && record->IsOwned());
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

void SongUtilities::PlaySong(SongPtr song, ITransitionManager* transitionManager,
                             std::function<void()> onBeforeSceneLoad) {
    AudioEffectManager::Instance().PlayGoToGame();
    engine::Task<> covering;
    if (Singleton::FeatureConfig().SongLoadingTransitionConfig.IsEnabled() && transitionManager &&
        !transitionManager->IsActive(TransitionID::SongLoading)) {
        covering = transitionManager->PlayTransitionAsync(TransitionID::SongLoading, std::move(song));
    }
    ChangeToPlayAfter(covering, std::move(onBeforeSceneLoad));
}

std::string SongUtilities::GetCoverImageUrl(ConfigSongDataItem& song) {
    CheckValidSongCover(song, song.genre);
    return song.squareCover;
}

engine::Task<SongUtilities::Cover> SongUtilities::LoadSquareCoverAsync(SongPtr song) {
    if (!song) co_return nullptr;
    if (song->squareCover.empty() && !ImageFactory::IsLoadingZrmCover(song->zrmID)) {
        const std::string contentId = song->zrmID;
        const LoadedCover fetched = co_await LoadFetchedCover(contentId);
        if (song->zrmID != contentId) co_return nullptr;  // it is another song by now
        if (fetched.sprite) co_return fetched.sprite;
    }
    co_return co_await CoverAt(GetCoverImageUrl(*song));
}
void SongUtilities::LoadSquareCover(SongPtr song, OnCover onComplete) {
    HandOver(LoadSquareCoverAsync(std::move(song)), std::move(onComplete));
}
void SongUtilities::LoadCoverUrl(std::string coverUrl, OnCover onComplete) {
    HandOver(CoverAt(std::move(coverUrl)), std::move(onComplete));
}
bool SongUtilities::TryLoadFromImageFactoryCache(const std::string& key, const OnCover& onComplete) {
    if (!ImageFactory::Contains(key)) return false;
    if (onComplete) onComplete(ImageFactory::GetWithoutCheck(key));
    return true;
}

}  // namespace game
