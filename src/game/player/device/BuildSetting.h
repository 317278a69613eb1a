#pragma once
#include "engine/base/types/Type.h"

namespace game {

// What a build says about itself.
struct BuildSetting {
    std::string versions;
    std::string configUrl, gameVersionUrl;  // where newer configuration is found
    std::string cloudProjectId, projectName, organizationId;
    int cloudEnabled = 0;
    std::string linkExport, linkProjectAndroidStudio, assetBundleURL;
    std::string week = "Mar1";
    bool onGM = false, isClearCache = false, isBuildAssetBundle = false, isEmbed = false;
    bool isUseAutobuild = false, isBuildProject = false, isDevMode = false;

    DESCRIBED(BuildSetting, versions, configUrl, gameVersionUrl, cloudProjectId, projectName, organizationId,
              cloudEnabled, linkExport, linkProjectAndroidStudio, assetBundleURL, week, onGM, isClearCache,
              isBuildAssetBundle, isEmbed, isUseAutobuild, isBuildProject, isDevMode)
};

}  // namespace game
