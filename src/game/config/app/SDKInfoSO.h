#pragma once
#include "engine/scene/Asset.h"

namespace game {

// The versions of the services that a build carries, for the developers' log.
class SDKInfoSO : public engine::Asset {
public:
    std::string AndroidAPI;
    std::string FirebaseSDKVersion;
    std::string MaxSDKVersion;
    std::string IronSourceSDKVersion;
    std::string AdQualitySDKVersion;
    DESCRIBED(SDKInfoSO, AndroidAPI, FirebaseSDKVersion, MaxSDKVersion, IronSourceSDKVersion, AdQualitySDKVersion)
};

}  // namespace game
