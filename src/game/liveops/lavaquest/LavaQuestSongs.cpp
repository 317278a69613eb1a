// The songs of a quest, what their results change, and what is paid.
#include "engine/base/math/Random.h"
#include "engine/base/text/Format.h"
#include "engine/files/Resources.h"
#include "game/assets/files/FileUtilities.h"
#include "game/assets/labels/AddressableAssetsDatabase.h"
#include "game/assets/sources/FileLoader.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/lavaquest/LavaQuestService.h"
#include "game/player/GlobalService.h"
#include "game/player/currency/CurrencySignals.h"
#include "game/player/records/PlayerSongModel.h"
#include "game/rewards/RewardSongs.h"
#include "game/songs/loading/SongMetadataManager.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/unlock/SongUtilities.h"

namespace game {
namespace {

constexpr const char* kBuiltInSheet = "tutorial_songdata";
constexpr int kRunners = 30;
constexpr std::size_t kReasonLength = 20;

bool IsComletedSongResult(const SongResultContext& context) { return context.Star + context.Crown > 2; }

const std::string& SheetUrl() { return Singleton::FeatureConfig().LavaQuestConfig.Config().SongMetadataUrl; }

// Every face that there is; those of sets without a prefix are numbered together.
engine::Task<std::vector<std::string>> AllAvatars() {
    const std::vector<UserAvatarSet> sets = AddressableAssetsDatabase::GetActiveAvatarSets();
    std::vector<engine::Task<int>> counts;
    for (const UserAvatarSet set : sets)
        counts.push_back(AddressableAssetsDatabase::GetItemCountAsync(static_cast<AddressablesLabel>(set)));
    const std::vector<int> sizes = co_await engine::WhenAll(counts);
    const auto& table = Singleton::GameInfo().AvatarSetTable();
    std::vector<std::string> avatars;
    int plain = 0;
    for (std::size_t i = 0; i < sets.size(); ++i) {
        const AvatarSetData* entry = table.Find(sets[i]);
        const std::string prefix = entry ? entry->Prefix : "";
        for (int picture = 1; picture <= sizes[i]; ++picture)
            avatars.push_back(engine::Format("{0}avatar_{1}", prefix, prefix.empty() ? ++plain : picture));
    }
    co_return avatars;
}

}  // namespace

std::string GetRewardDescription(const LavaQuestRewardData& reward) {
    return (reward.RewardType == LavaQuestRewardType::Song ? "X" : "") + std::to_string(reward.Amount);
}

// ---------------------------------------------------------------- the sheet
engine::Task<> LavaQuestService::LoadSongMetadata() {
    if (!_metadataLoading || _metadataLoading.Done()) _metadataLoading = LoadSongMetadataAsync(_disposeCts.Token());
    return _metadataLoading;
}

engine::Task<> LavaQuestService::SongsLoaded() {
    if (!_lavaQuestSongMetadata) co_await LoadSongMetadata();
}

engine::Task<> LavaQuestService::LoadSongMetadataAsync(engine::CancelToken token) {
    const std::string url = SheetUrl();
    if (url.empty()) {
        LoadSongMetaDataFallback();
        _analytic.LogSongListLoad(_model.SessionId, "fail", "no_url");
        co_return;
    }
    const std::string copy = FileUtilities::GetWritablePathFromUrl(url);
    const FileLoader::Outcome sheet =
        co_await FileLoader::Create().AddUrlSource(url, true, copy).AddFileSource(copy).Load(token);
    std::string reason;
    try {
        if (!sheet.source) reason = "error_" + std::to_string(sheet.faults.empty() ? 0 : sheet.faults.back().code);
        else if (!TakeSheet(sheet.bytes)) reason = "parse_failed";
    } catch (const std::exception& error) { reason = std::string(error.what()).substr(0, kReasonLength); }
    if (!reason.empty()) LoadSongMetaDataFallback();
    _analytic.LogSongListLoad(_model.SessionId, reason.empty() ? "success" : "fail",
                              reason.empty() ? "remote" : reason);
}

bool LavaQuestService::TakeSheet(std::string_view sheet) {
    const auto songs = SongMetadataManager::ParseConfigSongData(sheet);
    if (songs) _lavaQuestSongMetadata = songs;
    return songs != nullptr;
}

bool LavaQuestService::LoadSongMetaDataFallback() {
    const std::optional<std::string> sheet = engine::TheResources().Read(kBuiltInSheet);
    if (!sheet) LogV2::LogError("[LavaQuestService] tutorial_songdata not found in Resources.");
    const bool isRead = sheet && TakeSheet(*sheet);
    _analytic.LogSongListLoad(_model.SessionId, isRead ? "success" : "fail",
                              isRead  ? "fallback"
                              : sheet ? "fallback_parse_failed"
                                      : "fallback_resource_not_found");
    return isRead;
}

// ---------------------------------------------------------------- the songs of this quest
void LavaQuestService::LoadSongList() {
    if (static_cast<int>(_model.SongList.size()) >= TotalMilestones()) return;
    const auto fill = [this] {
        _model.SongList = GenerateSongList();
        Save();
    };
    if (_lavaQuestSongMetadata) return fill();
    LoadSongMetadata().Then([fill, token = _disposeCts.Token()] {
        if (!token.IsCancelled()) fill();
    });
}

// Each quest goes on in the sheet where the one before has ended, and from its end to its beginning.
std::vector<int> LavaQuestService::GenerateSongList() const {
    std::vector<int> ids;
    if (!_lavaQuestSongMetadata || _lavaQuestSongMetadata->records.empty()) return ids;
    const SongList& songs = _lavaQuestSongMetadata->records;
    const auto total = static_cast<std::size_t>(TotalMilestones());
    const std::size_t first = static_cast<std::size_t>(std::max(_model.SessionId - 1, 0)) * total;
    for (std::size_t i = 0; i < total; ++i) ids.push_back(songs[(first + i) % songs.size()]->id);
    return ids;
}

bool LavaQuestService::IsSongListValid() const {
    return _lavaQuestSongMetadata && std::ranges::all_of(_model.SongList, [&](int id) {
               return _lavaQuestSongMetadata->GetSongDataItemById(id) != nullptr;
           });
}

std::shared_ptr<ConfigSongDataItem> LavaQuestService::GetCurrentSong(int currentMilestone) {
    if (_model.SongList.empty()) LoadSongList();
    if (!_model.SongList.empty() && !IsSongListValid()) {
        LogV2::LogWarning("[LavaQuestService] Song list has no valid songs in metadata. Reloading song list.");
        _model.SongList.clear();
        LoadSongList();
    }
    if (_model.SongList.empty()) return nullptr;
    const int last = static_cast<int>(_model.SongList.size()) - 1;
    const int id = _model.SongList[static_cast<std::size_t>(std::clamp(currentMilestone, 0, last))];
    const SongPtr song = _lavaQuestSongMetadata ? _lavaQuestSongMetadata->GetSongDataItemById(id) : nullptr;
    if (!song) {
        LogV2::LogWarning(engine::Format("[LavaQuestService] Song id {0} not found in metadata.", id));
        return nullptr;
    }
    const SongPtr copy = song->Clone();
    copy->SetTypes_S(SongTypes::LAVA_QUEST);
    return copy;
}

// ---------------------------------------------------------------- results
// A song that was begun in another quest, or outlasted its own, changes nothing.
void LavaQuestService::OnEventSongResultProcessed(const EventSongResultSignal& signal) {
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    if (!song || song->Types_S() != SongTypes::LAVA_QUEST) return;
    if (std::exchange(_playedSession, 0) != _model.SessionId || !IsRunning()) return;
    const bool isWon = IsComletedSongResult(signal.ResultContext);
    _model.BeforeMilestone = _model.CurrentMilestone;
    if (isWon) ++_model.CurrentMilestone;
    else _model.IsFail = true;
    _model.IsCheckingMilestone = _model.IsCheckingMilestoneBanner = false;
    Save();
    _analytic.LogMilestoneResult(_model.SessionId, _model.BeforeMilestone + 1, isWon ? "complete" : "fail",
                                 song->zrmID.empty() ? song->IdToString() : song->zrmID);
}

// ---------------------------------------------------------------- rewards
std::optional<LavaQuestPopupRewardData> LavaQuestService::PayForMilestone() {
    if (_settled) return std::exchange(_settled, {});
    if (_model.IsFail) return {};
    std::optional<LavaQuestPopupRewardData> paid;
    const auto grant = [&] {
        const LavaQuestConfig config = Config();
        std::vector<LavaQuestRewardData> rewards;
        if (_model.CurrentMilestone >= config.TotalMilestones) rewards = config.GrandReward.Rewards;
        for (const LavaQuestMilestoneRewardData& milestone : config.MilestoneRewards) {
            if (milestone.MilestoneIndex == _model.CurrentMilestone) rewards = milestone.Rewards;
        }
        paid = GiveRewards(rewards);
    };
    PayOnce(_model.IsCheckingMilestone, grant, [this] { Save(); });
    return paid;
}

LavaQuestPopupRewardData LavaQuestService::GiveRewards(const std::vector<LavaQuestRewardData>& rewards) {
    LavaQuestPopupRewardData given;
    for (const LavaQuestRewardData& reward : rewards) {
        if (reward.RewardType == LavaQuestRewardType::Song) {
            const std::vector<int> songs = UnlockAndGetSongIds(reward.Amount);
            given.SongIds.insert(given.SongIds.end(), songs.begin(), songs.end());
        } else {
            GiveCoinReward(reward.Amount);
            given.Rewards.push_back(reward);
        }
    }
    return given;
}

void LavaQuestService::GiveCoinReward(int amount) {
    if (amount < 1 || !Singleton::FeatureConfig().CurrencyConfig.IsEnabled()) return;
    _signalBus.Fire(ModifyCurrencySignal<CurrencyType>{
        CurrencyType::Coin,
        amount,
        {.ModifyReason = "lava_reward", .ModifySourceId = "lava_quest", .AutoPlayEffects = true}});
}

SongList LavaQuestService::SongsToGive(int limit) {
    return RewardSongs::Pick(RewardSongs::Catalogue(), limit, [](const ConfigSongDataItem& song) {
        return SongUtilities::CanBeGiven(song) && !GlobalService::Instance().IsSongOfTheDay(song.zrmID, song.id);
    });
}

std::vector<int> LavaQuestService::UnlockAndGetSongIds(int count) {
    std::vector<int> ids;
    for (const SongPtr& song : SongsToGive(count)) {
        SongUtilities::UnlockSong(*song, UNLOCK_METHOD::LAVA_QUEST_REWARD, "lava_quest_reward");
        ids.push_back(song->id);
    }
    return ids;
}

// ---------------------------------------------------------------- the crowd
engine::Task<> LavaQuestService::CreateUserDataAsync(engine::CancelToken) {
    if (_model.HasCreatedUserData) co_return;
    const int session = _model.SessionId;
    const std::vector<std::string> avatars = co_await AllAvatars();
    if (avatars.empty() || _model.HasCreatedUserData || session != _model.SessionId) co_return;
    _model.UserDatas.clear();
    for (int i = 0; i < kRunners; ++i) _model.UserDatas.push_back({engine::TheRandom().Pick(avatars)});
    _model.HasCreatedUserData = true;
    Save();
}

}  // namespace game
