#pragma once
#include "game/config/skins/CustomAssetKey.h"
#include "game/config/skins/CustomAssets.h"

namespace game {

enum class CustomAssetInitializeTiming : int { WhenCreated, WhenStarted, Custom };

DESCRIBED_ENUM(CustomAssetInitializeTiming, WhenCreated, WhenStarted, Custom)

// Writes values of the active asset set into components. An override that lacks anything, or whose value is of another
// type than its property, does nothing.
class CustomAssetUser : public engine::Component {
public:
    CustomAssetInitializeTiming _initializeTiming = CustomAssetInitializeTiming::WhenCreated;
    std::vector<OverrideProperty> _overrideProperties;
    CustomAssetKey _eventCustomAssetKey = {};
    bool IsEventOnly = false;
    engine::Event<> _onCustomAssetLoaded;  // when the set holds the event's key

    void InitializeCustomAsset();
    void PerformAction();
    void ApplyOverrideProperty(const OverrideProperty& overrideProperty, const CustomAssetConfig* customAssetConfig);
    static std::string GetElementPath(const engine::Entity& object);  // "/Canvas/Panel/Button"
    DESCRIBED(CustomAssetUser, _initializeTiming, _overrideProperties, _eventCustomAssetKey, IsEventOnly,
              _onCustomAssetLoaded, InitializeCustomAsset, PerformAction)

protected:
    void OnCreated() override;
    void OnFirstFrame() override;
};

}  // namespace game
