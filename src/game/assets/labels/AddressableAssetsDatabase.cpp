#include "game/assets/labels/AddressableAssetsDatabase.h"

#include <fmt/format.h>

#include "engine/draw/Sprite.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/assets/moodchange/DynamicMoodchangeSoundSO.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/Contains.h"

namespace game {
namespace {

using engine::Ref;
using engine::Sprite;
using Database = AddressableAssetsDatabase;
using Status = LabelOperationStatus;
template <class T>
using Operation = std::shared_ptr<LabelOperationInfo<T>>;

const std::string FALLBACK_ADDRESS_PREFIX = "_Fallback";

struct Tables {
    Tables() {
        for (const engine::EnumName& label : engine::TypeOf<AddressablesLabel>().names) {
            _labelOperations[static_cast<AddressablesLabel>(label.number)] =
                std::make_shared<LabelOperationInfo<Sprite>>();
        }
        _labelOperations[AddressablesLabel::MoodchangeSound] =
            std::make_shared<LabelOperationInfo<DynamicMoodchangeSoundSO>>();
    }
    std::map<AddressablesLabel, std::shared_ptr<ILabelOperationInfo>> _labelOperations;
    std::map<std::string, Ref<Sprite>> _avatarCache;
};
engine::PerRun<Tables> tables;

template <class T>
Operation<T> Need(AddressablesLabel label) {
    const auto found = tables->_labelOperations.find(label);
    auto operation = found == tables->_labelOperations.end()
                         ? nullptr
                         : std::dynamic_pointer_cast<LabelOperationInfo<T>>(found->second);
    if (!operation) throw std::invalid_argument("no such assets have the label " + engine::KeyToText(label));
    return operation;
}

template <class T>
void LoadFallback(const Operation<T>& operation, AddressablesLabel label) {
    operation->isUsingFallback = true;
    operation->operationStatus = Status::LoadingFallbackAsset;
    const auto onLoaded = [operation](Ref<T> asset) {
        operation->FallbackAsset = asset;
        operation->operationStatus = Status::FallbackAssetLoaded;
    };
    const auto onFailed = [operation] { operation->operationStatus = Status::FallbackAssetNotFound; };
    operation->FallbackOperation = Singleton::AddressablesLoader().LoadAssetAsync<T>(
        FALLBACK_ADDRESS_PREFIX + engine::KeyToText(label), onLoaded, onFailed);
}

template <class T>
void Download(const Operation<T>& operation, AddressablesLabel label) {
    operation->isUsingFallback = false;
    operation->operationStatus = Status::DownloadingRemoteAssets;
    const auto onLoaded = [operation](const AddressablesLoader::List<T>& assets) {
        operation->SetAssetList(assets);
        operation->operationStatus = Status::RemoteAssetsDownloaded;
    };
    operation->MainOperation = Singleton::AddressablesLoader().LoadAssetsAsync<T>(
        label, {}, onLoaded, [operation, label] { LoadFallback(operation, label); });
}

// Until it has its assets, or its fallback has settled.
template <class T>
engine::Task<Operation<T>> WaitForLabelAssetsDownloading(AddressablesLabel label) {
    co_await Singleton::AddressablesLoader().AsyncWaitForInitialization();
    const Operation<T> operation = Need<T>(label);
    operation->VerifyAssetList();
    if (operation->AssetCount() > 0) co_return operation;
    if (!operation->IsMainOperationOnProgress() && operation->operationStatus != Status::LoadingFallbackAsset) {
        Download(operation, label);
    }
    // Its status could not be waited for: the next try may change it before it is seen.
    co_await operation->MainOperation;
    co_await operation->FallbackOperation;
    co_return operation;
}

AddressablesLabel LabelOf(UserAvatarSet set) { return static_cast<AddressablesLabel>(set); }

// Where an avatar is sought, and under which name.
struct AvatarSearch {
    std::vector<UserAvatarSet> sets;
    std::string name;
};
AvatarSearch SearchFor(const std::string& avatarID) {
    std::optional<UserAvatarSet> named;
    std::size_t longest = 0;
    for (const auto& [set, data] : Singleton::GameInfo().AvatarSetTable()) {
        if (data.Prefix.size() <= longest || !avatarID.starts_with(data.Prefix)) continue;
        named = set;
        longest = data.Prefix.size();
    }
    if (named) return {{*named}, avatarID.substr(longest)};
    std::vector<UserAvatarSet> sets = Database::GetActiveAvatarSets();
    // Other players may have a face that the chosen set lacks.
    for (const UserAvatarSet set : Singleton::GameInfo().ListAvatarSets()) {
        if (!Contains(sets, set)) sets.push_back(set);
    }
    return {sets, avatarID};
}

}  // namespace

// ---------------------------------------------------------------- by id
// Who waited for a fallback gets it, even when somebody else has begun to try again meanwhile.
Database::SpriteTask Database::GetSpriteWithID(AddressablesLabel label, std::string ID) {
    const auto sprites = co_await WaitForLabelAssetsDownloading<Sprite>(label);
    co_return sprites->AssetList.empty() ? sprites->FallbackAsset : sprites->Find(ID);
}

Database::SoundTask Database::GetMoodchangeConfigWithID(AddressablesLabel label, std::string ID) {
    const auto sets = co_await WaitForLabelAssetsDownloading<DynamicMoodchangeSoundSO>(label);
    if (sets->AssetList.empty()) co_return sets->FallbackAsset;
    if (const auto set = sets->Find(ID)) co_return set;
    throw std::out_of_range("no set of mood sounds is called " + ID);
}

// ---------------------------------------------------------------- avatars
std::vector<UserAvatarSet> Database::GetActiveAvatarSets() {
    const auto& chosen = Singleton::FeatureConfig().AvatarSet;
    return chosen.IsEnabled() ? std::vector{chosen.Config().SetNumber} : Singleton::GameInfo().ListAvatarSets();
}

Database::SpriteTask Database::GetAvatar(std::string avatarID) {
    const auto cached = tables->_avatarCache.find(avatarID);
    if (cached != tables->_avatarCache.end() && cached->second) co_return cached->second;
    const AvatarSearch search = SearchFor(avatarID);
    Ref<Sprite> standIn;  // of a set that could not be had; never kept, as the next try may succeed
    for (const UserAvatarSet set : search.sets) {
        const Ref<Sprite> avatar = co_await TryGetAvatarFromSet(LabelOf(set), search.name);
        if (avatar && standIn) co_return avatar;
        if (avatar) co_return tables->_avatarCache[avatarID] = avatar;
        const auto* avatars = GetLabelOperationInfo<Sprite>(LabelOf(set));
        if (!standIn && avatars && avatars->AssetList.empty()) standIn = avatars->FallbackAsset;
    }
    co_return standIn;
}

Database::SpriteTask Database::TryGetAvatarFromSet(AddressablesLabel targetLabel, std::string avatarID) {
    try {
        const auto avatars = co_await WaitForLabelAssetsDownloading<Sprite>(targetLabel);
        co_return avatars->Find(avatarID);
    } catch (const std::exception& e) {
        LogV2::LogWarning(fmt::format("Failed to get avatar '{}' from set {}: {}", avatarID,
                                      engine::KeyToText(targetLabel), e.what()));
        co_return nullptr;
    }
}

// ---------------------------------------------------------------- whole labels
template <class T>
engine::Task<> Database::LoadAssetsByLabel(AddressablesLabel label) {
    co_await WaitForLabelAssetsDownloading<T>(label);
}
template engine::Task<> Database::LoadAssetsByLabel<Sprite>(AddressablesLabel);
template engine::Task<> Database::LoadAssetsByLabel<DynamicMoodchangeSoundSO>(AddressablesLabel);

ILabelOperationInfo* Database::OperationOf(AddressablesLabel label) {
    const auto found = tables->_labelOperations.find(label);
    return found == tables->_labelOperations.end() ? nullptr : found->second.get();
}
int Database::GetItemCount(AddressablesLabel label) {
    const ILabelOperationInfo* operation = OperationOf(label);
    return operation ? operation->AssetCount() : 0;
}
engine::Task<int> Database::GetItemCountAsync(AddressablesLabel label) {
    const auto sprites = co_await WaitForLabelAssetsDownloading<Sprite>(label);
    co_return sprites->SpriteCount();
}

void Database::Dispose() {
    if (!tables.Made()) return;
    LogV2::Log("Disposing Addressable assets database...");
    for (const auto& [label, operation] : std::exchange(tables->_labelOperations, {})) operation->Dispose();
    tables->_avatarCache.clear();
}

}  // namespace game
