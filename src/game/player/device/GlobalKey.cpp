#include "game/player/device/GlobalKey.h"

#include <fmt/format.h>

#include "engine/base/Text.h"
#include "engine/files/Settings.h"
#include "engine/host/Device.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"

namespace game {

std::string GlobalKey::GetGlobalKey() { return engine::TheSettings().Text("keys.game"); }
std::string GlobalKey::GetMidiKey() { return engine::TheSettings().Text("keys.midi"); }
std::string GlobalKey::GetGKey() { return engine::TheSettings().Text("keys.g"); }

std::string GameUtils::ToStringHide(std::string_view text) {
    const std::size_t length = engine::TextLength(text);
    const std::size_t hidden = std::max<std::size_t>(3, static_cast<std::size_t>(0.3f * static_cast<float>(length)));
    if (length <= hidden) return "***";
    return std::string(hidden, '*') + engine::TextPart(text, hidden);
}

// There is no such screen on this machine: what a phone would be asked for goes into the log.
void OpenNotificationsSetting::GoToNotificationsSetting() {
    const int level = engine::TheDevice().apiLevel;
    const std::string package = Singleton::GameInfo().BundleId;
    const std::string intent =
        level < 21 ? "android.settings.APPLICATION_DETAILS_SETTINGS android.intent.category.DEFAULT package:" + package
        : level < 26 ? fmt::format("android.settings.APP_NOTIFICATION_SETTINGS app_package={} app_uid=0", package)
                     : "android.settings.APP_NOTIFICATION_SETTINGS android.provider.extra.APP_PACKAGE=" + package;
    LogV2::Log("open " + intent);
}

}  // namespace game
