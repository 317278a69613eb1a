#include "game/liveops/notes/NoteCollectionAssetConfig.h"

#include "engine/base/text/Format.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Template.h"
#include "game/kit/logging/LogV2.h"
#include "platform/addressables/Addressables.h"

namespace game {

template <class T>
engine::Task<engine::Ref<T>> HeldAssets::Load(AssetReference reference, std::string what) {
    if (reference.key.empty()) co_return nullptr;
    platform::LoadHandle& held = held_[reference.key];
    if (!held.IsValid()) held = platform::TheAddressables().LoadAssetAsync<T>(reference.key);
    const platform::LoadHandle load = held;
    co_await load.Completion();
    if (!load.Succeeded()) LogV2::LogWarning(engine::Format("Failed to load {0}: {1}", what, load.Error()));
    co_return load.Result<T>();
}

void HeldAssets::Release(const AssetReference& reference) {
    const auto held = held_.find(reference.key);
    if (held == held_.end()) return;
    if (held->second.IsValid()) held->second.Release();
    held_.erase(held);
}

void HeldAssets::ReleaseAll() {
    for (const auto& [key, load] : std::exchange(held_, {})) {
        if (load.IsValid()) load.Release();
    }
}

// ---------------------------------------------------------------- icons
const RewardIconData* NoteCollectionRewardIconConfig::Find(RewardIconType rewardType) const {
    const auto icon = std::ranges::find(_rewardIcons, rewardType, &RewardIconData::rewardType);
    return icon == _rewardIcons.end() ? nullptr : &*icon;
}

engine::Task<NoteCollectionRewardIconConfig::Icon> NoteCollectionRewardIconConfig::GetRewardIcon(
    RewardIconType rewardType) {
    const RewardIconData* icon = Find(rewardType);
    if (!icon) co_return nullptr;
    co_return co_await held_.Load<engine::Sprite>(icon->iconReference,
                                                  "reward icon for " + engine::KeyToText(rewardType));
}

void NoteCollectionRewardIconConfig::ReleaseRewardIcon(RewardIconType rewardType) {
    if (const RewardIconData* icon = Find(rewardType)) held_.Release(icon->iconReference);
}

// ---------------------------------------------------------------- views
engine::Task<engine::Ref<engine::Template>> NoteCollectionAssetConfig::Load(const AssetReference& view) {
    return held_.Load<engine::Template>(view, view.key);
}

void NoteCollectionAssetConfig::ReleaseResultSceneAssets() {
    held_.Release(_noteCollectionResultScoreUI);
    held_.Release(_noteCollectionTopUI);
}

void NoteCollectionAssetConfig::ReleaseAll() {
    held_.ReleaseAll();
    if (_rewardIconConfig) _rewardIconConfig->ReleaseAllIcons();
}

}  // namespace game
