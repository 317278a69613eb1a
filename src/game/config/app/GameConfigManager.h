#pragma once
#include "engine/scene/Asset.h"

namespace game {

class ActionPhraseSoundSO;
class BaseAdSdk;
class FeatureConfig;
class GameInfo;
class SDKInfoSO;

// Ties together what a build of the game is made with. What is not set is the built-in one, loaded when it is first
// asked for: config/GameInfo and its neighbours.
class GameConfigManager : public engine::Asset {
public:
    game::GameInfo& GameInfo();
    game::FeatureConfig& FeatureConfig();
    BaseAdSdk& AdSdk();
    game::SDKInfoSO& SDKInfoSO();
    game::ActionPhraseSoundSO& ActionPhraseSoundSO();

    // A developer's build, kept in the data folder's buildsetting.json, or switched on in the developer panel.
    bool IsDevMode();
    void SetDevMode(bool on);

    DESCRIBED(GameConfigManager, (gameInfo_, "GameInfo"), (featureConfig_, "FeatureConfig"), (adSdk_, "AdSdk"),
              (sdkInfo_, "SDKInfo"), (sounds_, "ActionPhraseSoundSO"))

private:
    engine::Ref<game::GameInfo> gameInfo_;
    engine::Ref<game::FeatureConfig> featureConfig_;
    engine::Ref<BaseAdSdk> adSdk_;
    engine::Ref<game::SDKInfoSO> sdkInfo_;
    engine::Ref<game::ActionPhraseSoundSO> sounds_;
    std::optional<bool> isDevMode_;
};

}  // namespace game
