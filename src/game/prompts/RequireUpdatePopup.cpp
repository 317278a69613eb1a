#include "game/prompts/RequireUpdatePopup.h"

#include "engine/base/json/Json.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameInfo.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/KeptDate.h"
#include "game/kit/Singleton.h"
#include "game/rewards/queues/UIProgressManager.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"
#include "platform/browser/Browser.h"

namespace game {
namespace {

using engine::ThePreferences;

constexpr const char *kShown = "PREF_OPTIONAL_UPDATE_SHOW_COUNT",
                     *kShownToday = "PREF_OPTIONAL_UPDATE_SHOW_PER_DAY_COUNT";
constexpr const char *kToday = "PREF_OPTIONAL_UPDATE_SHOW_PER_DAY_TIME", *kCache = "PREF_REQUIRE_UPDATE_CONFIG_CACHE";

const RequireUpdateConfig& Rules() { return *ConfigManager::Instance().GameConfigsFrb().requireUpdateConfig; }
const std::string& AppVersion() { return Singleton::GameInfo().Version; }

void LogUpdateEvent(const char* event, bool isForce) {
    AnalyticsHelper::LogEventWithAccummulatedUpdate(
        event, {{"update_version", isForce ? Rules().forceVersion : Rules().optionalVersion},
                {"current_version", AppVersion()}});
}

}  // namespace

void RequireUpdatePopupHandler::RenewDay() {
    engine::DateTime last = engine::DateTime::Parse(ThePreferences().Text(kToday)).value_or(engine::DateTime());
    if (!MendPastDate(last, engine::DateTime::UtcNow()) && !IsNewDay(last)) return;
    ThePreferences().SetInt(kShownToday, 0);
    ThePreferences().SetText(kToday, engine::DateTime::UtcNow().ToText("G"));
}

bool RequireUpdatePopupHandler::IsNewDay(engine::DateTime lastDate) {
    return engine::DateTime::UtcNow().Date() > lastDate.Date();
}

std::int64_t RequireUpdatePopupHandler::ParseVersionToLong(const std::string& version) {
    const std::vector<std::string> parts = engine::Split(version, ".");
    if (parts.size() < 3) return 0;
    std::uint32_t number = 0;
    for (std::size_t i = 0; i < 3; ++i)
        number = number * 1000 + static_cast<std::uint32_t>(engine::ParseNumber<int>(parts[i]).value_or(0));
    return static_cast<std::int32_t>(number);
}

int RequireUpdatePopupHandler::CompareVersions(const std::string& version1, const std::string& version2) {
    const std::int64_t first = ParseVersionToLong(version1), second = ParseVersionToLong(version2);
    return first < second ? 1 : first == second ? 0 : -1;
}

bool RequireUpdatePopupHandler::IsInForceSpecificVersions() {
    return std::ranges::any_of(Rules().forceSpecificVersions,
                               [](const auto& bad) { return CompareVersions(AppVersion(), bad) == 0; });
}

bool RequireUpdatePopupHandler::IsForceUpdate() {
    return CompareVersions(AppVersion(), Rules().forceVersion) == 1 || IsInForceSpecificVersions();
}

bool RequireUpdatePopupHandler::IsOptionalUpdate() const {
    return CompareVersions(AppVersion(), Rules().optionalVersion) == 1 &&
           ThePreferences().Int(kShown) < Rules().maxShow && showPerSessionCount_ < Rules().showPerSession &&
           ThePreferences().Int(kShownToday) < Rules().showPerDay;
}

void RequireUpdatePopupHandler::StoreCheckedOptionalUpdateVersion() {
    ++showPerSessionCount_;
    for (const char* count : {kShown, kShownToday}) ThePreferences().SetInt(count, ThePreferences().Int(count) + 1);
    ThePreferences().Save();
}

void RequireUpdatePopupHandler::CacheConfig() {
    const std::string now = engine::WriteJson(Rules()), cached = ThePreferences().Text(kCache);
    if (now == cached) return;
    RequireUpdateConfig before;
    if (engine::ReadJson(before, cached).empty() && before.optionalVersion != Rules().optionalVersion)
        ThePreferences().SetInt(kShown, 0);
    ThePreferences().SetText(kCache, now);
    ThePreferences().Save();
}

engine::Task<bool> RequireUpdatePopupHandler::AskIfDue() {
    CacheConfig();
    RenewDay();
    const bool isForce = IsForceUpdate();
    if (isForce || IsOptionalUpdate()) co_await ShowRequireUpdatePopup(isForce);
    co_return true;
}

void RequireUpdatePopupHandler::NoteShown(bool isForce) {
    if (!isForce) StoreCheckedOptionalUpdateVersion();
    LogUpdateEvent(isForce ? "force_update_shown" : "optional_update_shown", isForce);
}

engine::Task<bool> RequireUpdatePopupHandler::ShowRequireUpdatePopup(bool isForce, engine::Delegate<void()> onClose) {
    RequireUpdatePopupData data;
    data.isForceUpdate = isForce;
    data.messageData.title = LocalizationData::Get("1264");
    data.messageData.content = LocalizationData::Get("1265");
    data.messageData.OnClose = std::move(onClose);
    return ShowPopupAndWait(PopupID::RequireUpdatePopup, std::move(data));
}

// Leads to the store. A forced update leaves no other way.
class RequireUpdatePopup : public MessagePopup {
public:
    engine::Ref<VisualState> popupVS;  // 0 for an update that must be made, 1 for one that is offered

    void OnSet(const engine::Any& given) override {
        const auto* update = given.Find<RequireUpdatePopupData>();
        if (update) isForce_ = update->isForceUpdate;
        MessagePopup::OnSet(update ? engine::Any(update->messageData) : engine::Any());
        popupVS->SetState(isForce_ ? 0 : 1);
        RequireUpdatePopupHandler::Instance().NoteShown(isForce_);
    }
    void OnKeyBack() override { ButtonNotNow_OnClick(); }
    void ButtonUpdate_OnClick() const {
        LogUpdateEvent(isForce_ ? "force_update_click" : "optional_update_click", isForce_);
        platform::OpenUrl(ForceUpdateConfig::LinkUpdateGame());
    }
    void ButtonNotNow_OnClick() {
        if (isForce_ || isClosing) return;
        LogUpdateEvent("optional_update_cancel", false);
        OnClose();
    }
    DESCRIBED(RequireUpdatePopup, popupVS, ButtonUpdate_OnClick, ButtonNotNow_OnClick)

private:
    bool isForce_ = false;
};

}  // namespace game
