#include "game/sdk/SDKLogger.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "engine/base/Log.h"
#include "game/config/app/GameConfigManager.h"
#include "game/config/app/SDKInfoSO.h"
#include "game/devtools/panel/log/Reporter.h"
#include "game/kit/Singleton.h"

namespace game {

void SDKLogger::OnFirstFrame() {
    ShowLog("AndroidAPI", {"Version: " + Singleton::GameConfigManager().SDKInfoSO().AndroidAPI});
}

void SDKLogger::ShowLog(std::string sdkName, std::vector<std::string> description) {
    const SDKInfoSO& info = Singleton::GameConfigManager().SDKInfoSO();
    const auto know = [&](std::initializer_list<std::string_view> names, const std::string& version) {
        if (std::ranges::find(names, sdkName) == names.end()) return;
        sdkName = *names.begin();
        description.insert(description.begin(), "Version: " + version);
    };
    know({"MaxSDK"}, info.MaxSDKVersion);
    know({"IronSourceSDK", "IronSource"}, info.IronSourceSDKVersion);
    know({"FirebaseSDK", "Firebase"}, info.FirebaseSDKVersion);
    know({"AdQuality", "Ad Quality", "AdQualitySDK", "Ad Quality SDK"}, info.AdQualitySDKVersion);
    // The log viewer shows only lines that are written while it is there.
    Reporter::WhenThere([text = fmt::format("SDK Init: {} -   \"{}\"", sdkName, fmt::join(description, "\",\n  \""))] {
        engine::Log(text);
    });
}

}  // namespace game
