/*
 * Puts an ad provider's folders in place by copying up to three sources to their targets, and
 * takes them out by deleting those targets.
 */
#include "game/config/app/ProviderAdSdk.h"

#include <fmt/format.h>

#include <filesystem>

#include "engine/base/Log.h"
#include "game/kit/utilities/FileUtils.h"

namespace game {

void ProviderAdSdk::Install() {
    engine::Log(fmt::format("[AdSdk.{0}] InstallAdSdk: {0}AdSdk", Name()));
    // Checked before the loop, so a missing required path leaves nothing half copied. The ad
    // quality folder is optional and isn't tested here.
    if (SdkPath.empty() || ScriptPath.empty()) {
        engine::LogError("Ad SDK path is not specified.");
        return;
    }
    for (const auto& [from, to] : {std::pair(SdkPath, SdkTargetPath),
                                   {AdQualitySdkPath, AdQualitySdkTargetPath},
                                   {ScriptPath, ScriptTargetPath}}) {
        // Skips the ad quality pair when it has no source.
        if (!from.empty()) FileUtils().DirectoryCopy(from, to, false);
    }
}

void ProviderAdSdk::Uninstall() {
    engine::Log(fmt::format("[AdSdk.{0}] UninstallAdSdk: {0}AdSdk", Name()));
    for (const std::string& target : {SdkTargetPath, AdQualitySdkTargetPath, ScriptTargetPath}) {
        // Deletes the target with everything in it. A target that doesn't exist is no error, so
        // this also works when nothing was installed.
        if (!target.empty()) std::filesystem::remove_all(target);
    }
}

}  // namespace game
