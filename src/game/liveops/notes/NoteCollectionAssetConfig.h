#pragma once
#include "engine/scene/Asset.h"
#include "game/assets/smart/AssetReference.h"
#include "platform/addressables/LoadHandle.h"

namespace engine {
class Sprite;
class Template;
}  // namespace engine

namespace game {

enum class RewardIconType : int { FREE_FS = 0 };
DESCRIBED_ENUM(RewardIconType, FREE_FS)

struct RewardIconData {
    RewardIconType rewardType = RewardIconType::FREE_FS;
    AssetReference iconReference;
    DESCRIBED(RewardIconData, rewardType, iconReference)
};

// Loads of assets that are kept until their screen is left.
class HeldAssets {
public:
    template <class T>
    engine::Task<engine::Ref<T>> Load(AssetReference reference,
                                      std::string what);  // null, and a word in the log, when it fails
    void Release(const AssetReference& reference);
    void ReleaseAll();

private:
    std::map<std::string, platform::LoadHandle> held_;
};

// The pictures of rewards that have none of their own.
class NoteCollectionRewardIconConfig : public engine::Asset {
public:
    using Icon = engine::Ref<engine::Sprite>;

    engine::Task<Icon> GetRewardIcon(RewardIconType rewardType);
    void ReleaseRewardIcon(RewardIconType rewardType);
    void ReleaseAllIcons() { held_.ReleaseAll(); }
    DESCRIBED(NoteCollectionRewardIconConfig, _rewardIcons)

private:
    const RewardIconData* Find(RewardIconType rewardType) const;
    std::vector<RewardIconData> _rewardIcons;
    HeldAssets held_;
};

// The jar's views, by the screens that show them.
struct NoteCollectionAssetConfig {
    AssetReference _noteCollectionGameplayUI, _noteCollectionResultScoreUI, _noteCollectionTopUI,
        _noteCollectionResultInfoUI;
    engine::Ref<NoteCollectionRewardIconConfig> _rewardIconConfig;

    engine::Task<engine::Ref<engine::Template>> Load(const AssetReference& view);
    void ReleaseGameplayAssets() { held_.Release(_noteCollectionGameplayUI); }
    void ReleaseResultSceneAssets();
    void ReleaseHomeSceneAssets() { held_.Release(_noteCollectionTopUI); }
    void ReleaseAll();
    DESCRIBED(NoteCollectionAssetConfig, _noteCollectionGameplayUI, _noteCollectionResultScoreUI, _noteCollectionTopUI,
              _noteCollectionResultInfoUI, _rewardIconConfig)

private:
    HeldAssets held_;
};

}  // namespace game
