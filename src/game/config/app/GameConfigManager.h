#pragma once
#include "engine/scene/Asset.h"

namespace game {

class ActionPhraseSoundSO;
class BaseAdSdk;
class FeatureConfig;
class GameInfo;
class SDKInfoSO;

// Ties together what a build of the game is made with.
class GameConfigManager : public engine::Asset {
public:
    engine::Ref<game::GameInfo> GameInfo;
    engine::Ref<game::FeatureConfig> FeatureConfig;
    engine::Ref<BaseAdSdk> AdSdk;
    engine::Ref<game::SDKInfoSO> SDKInfoSO;
    engine::Ref<game::ActionPhraseSoundSO> ActionPhraseSoundSO;

    void Init() { ValidateProjectConfig(); }
    bool ValidateProjectConfig();  // what is not set is taken from the built-in one; whether that happened

    // A developer's build; kept in the data folder's buildsetting.json.
    bool IsDevMode();
    void SetDevMode(bool on);

    DESCRIBED(GameConfigManager, GameInfo, FeatureConfig, AdSdk, SDKInfoSO, ActionPhraseSoundSO)

private:
    std::optional<bool> isDevMode_;
};

}  // namespace game
