#include "game/player/device/OpenNotificationsSetting.h"

#include "engine/host/Device.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "platform/intents/Intent.h"

namespace game {

void OpenNotificationsSetting::GoToNotificationsSetting() {
    const int level = engine::TheDevice().apiLevel;
    const std::string package = Singleton::GameInfo().BundleId;
    platform::Intent screen{.action = "android.settings.APP_NOTIFICATION_SETTINGS"};
    if (level >= 26) {
        screen.extras = {{"android.provider.extra.APP_PACKAGE", package}};
    } else if (level >= 21) {
        screen.extras = {{"app_package", package}, {"app_uid", std::to_string(platform::AppUserId())}};
    } else {  // there is only the page about the app
        screen = {.action = "android.settings.APPLICATION_DETAILS_SETTINGS",
                  .category = "android.intent.category.DEFAULT",
                  .data = "package:" + package};
    }
    platform::StartActivity(screen);
}

}  // namespace game
