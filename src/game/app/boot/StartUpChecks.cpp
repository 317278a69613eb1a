#include "game/app/boot/StartUpChecks.h"

#include "engine/base/DateTime.h"
#include "engine/base/math/Numbers.h"
#include "engine/base/text/Format.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/files/FileWriter.h"
#include "engine/files/Preferences.h"
#include "engine/host/App.h"
#include "engine/host/Device.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/PerformanceTrackers.h"
#include "game/app/GameSettingInitial.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/app/GameConst.h"
#include "game/config/app/GameInfo.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/liveops/events/QuietScreen.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/social/SocialHelpers.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/views/MessageBoxDataModel.h"
#include "game/ui/widgets/Toast.h"
#include "platform/browser/Browser.h"

namespace game {
namespace {

// Answers whether the player skips the warning. However else it is closed, the space is looked at again.
engine::Task<bool> ShowOutOfSpacePopup(std::int64_t availableSpace, bool canIgnore) {
    const engine::TaskSource<bool> skipped;
    MessageBoxDataModel warning;
    warning.message = LocalizationData::Get("792") + "\n\n" +
                      LocalizationData::Fill("start.free_space", {{"{0}", engine::FormatNumber(availableSpace, "N0")}});
    warning.messageYes = LocalizationData::Get("start.check_again");
    if (canIgnore) warning.messageNo = LocalizationData::Get("start.skip");
    warning.OnNoButtonComplete = [skipped] { skipped.Complete(true); };
    warning.OnClosed = [skipped] { skipped.Complete(false); };
    const PopupAnswer answer = co_await SceneManager::OpenPopup(Scenes::MessageBoxPopup, warning);
    co_return answer == PopupAnswer::Refused || co_await skipped.Task();
}

void DemandUpdate() {
    MessageBoxDataModel demand(LocalizationData::Get("239"), [] {
        const std::string& link = ConfigManager::Instance().GameConfigsFrb().linkUpdateGame;
        platform::OpenUrl(link.empty() ? Singleton::GameInfo().AppStoreUrl : link);
    });
    demand.messageYes = LocalizationData::Get("start.update");
    demand.keyBack = [] { engine::TheApp().Quit(); };  // there is nothing behind it to go back to
    SceneManager::OpenPopup(Scenes::MessageInviteFriends, demand);
}

void LogFirstReturn() {
    constexpr int kNever = -1, kLogged = -2;
    const int installDay = engine::ThePreferences().Int("RR1", kNever), today = engine::DateTime::Now().Day();
    if (installDay == kLogged || installDay == today) return;
    if (installDay != kNever) AnalyticsHelper::LogAFAnalyticNotDic("RR1");
    engine::ThePreferences().SetInt("RR1", installDay == kNever ? today : kLogged);
}

}  // namespace

void StartUpChecks::CapScreenWidth() {
    engine::Device& phone = engine::TheDevice();
    if (phone.width <= kWidestScreen) return;
    phone.dpi = phone.dpi * kWidestScreen / static_cast<float>(phone.width);
    for (int* length : {&phone.height, &phone.coveredTop, &phone.coveredBottom}) {
        *length = *length * kWidestScreen / phone.width;
    }
    phone.width = kWidestScreen;
    LogV2::Log(engine::Format("Reset Resolution:{0},{1}", phone.width, phone.height));
}

engine::Task<> StartUpChecks::CheckFreeSpace(engine::CancelToken) {
    while (engine::TheDevice().freeStorage < GameSettingInitial::softLimitMB) {
        const std::int64_t free = engine::TheDevice().freeStorage;
        if (co_await ShowOutOfSpacePopup(free, free >= GameSettingInitial::hardLimitMB)) break;
        co_await engine::NextFrame();
    }
}

// During a song or a result a toast says it at once. Home says it in a box, also when the disk was full at the start.
engine::Task<> StartUpChecks::WarnOfFullStorage() {
    engine::TheFileWriter().cannotWrite += [] {
        if (!QuietScreen::IsHome()) ShowToast(LocalizationData::Get("start.cannot_save"));
    };
    co_await engine::Until([] { return engine::TheFileWriter().HasFailed() && QuietScreen::IsHome(); });
    Tell(LocalizationData::Get("325"), LocalizationData::Get("start.cannot_save"));
}

void StartUpChecks::IncreaseGameSessionCount() {
    const int count = engine::ThePreferences().Int(GameConst::GAME_OPEN_SESSION_COUNT);
    const int first = GlobalService::IsNewUser() ? 1 : 5;  // who played before starts were counted is no beginner
    engine::ThePreferences().SetInt(GameConst::GAME_OPEN_SESSION_COUNT,
                                    count == 0 ? first : engine::SaturatingAdd(count, 1));
}

bool StartUpChecks::CheckDeviceAndVersion() {
    FPSTracker::Instance().Init();
    engine::TheApp().frameRate = 0;  // the display's
    const std::int64_t build = engine::ParseNumber<std::int64_t>(GameConst::BUILD_NUMBER).value_or(0);
    if (build >= ConfigManager::Instance().GameConfigsFrb().versionCodeForceUpdate) return true;
    DemandUpdate();
    return false;
}

void StartUpChecks::CheckSession() {
    constexpr const char* kBegan = "sessionTime";
    const std::int64_t last = engine::ParseNumber<std::int64_t>(engine::ThePreferences().Text(kBegan)).value_or(0);
    const auto now =
        static_cast<std::int64_t>((engine::DateTime::Now() - engine::DateTime::Of(1970, 1, 1)).TotalSeconds());
    if (last >= 1 && last <= now && now - last < std::int64_t{ConfigManager::Instance().GameConfigs().sessionTime} * 60)
        return;
    engine::ThePreferences().SetText(kBegan, std::to_string(now));
    engine::ThePreferences().Save();
    AnalyticsHelper::LogNormalAnalytic("game started");
}

void StartUpChecks::LogVisit() {
    if (const engine::Network network = engine::TheDevice().network; network != engine::Network::None) {
        AnalyticsHelper::LogNormalAnalytic(network == engine::Network::Wifi ? "Wifi_User" : "Cecullar_User");
    }
    LogFirstReturn();
    PlayerDataService::Instance().CheckAndLogRetention();
    engine::ThePreferences().Save();
}

}  // namespace game
