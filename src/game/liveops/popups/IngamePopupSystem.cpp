/*
 * Fetches the message documents that remote configuration lists, keeps those that are due, and
 * hands them to the carousel. DownloadAll starts a DownloadConfig for each address, and
 * ParseConfigToList reads the document, starts loading its picture and checks whether it is due.
 * Show comes later and takes only messages whose picture has arrived by then. The counts behind
 * the daily limit are kept as JSON in the preferences: Counters reads them on first use, and each
 * showing writes them back.
 */
#include "game/liveops/popups/IngamePopupSystem.h"

#include "engine/base/json/Json.h"
#include "engine/files/Preferences.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/FireBaseConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/KeptDate.h"
#include "game/kit/logging/LogV2.h"
#include "game/liveops/content/RemoteFiles.h"
#include "game/liveops/popups/CarouselViewController.h"
#include "game/liveops/popups/CommunicationEventTracking.h"
#include "game/player/PlayerDataService.h"
#include "game/player/TimeManager.h"
#include "game/sdk/SQLiteService.h"
#include "game/ui/images/LoadWebImage.h"

namespace game {

namespace {

constexpr const char *PREF_INGAME_POPUP = "PREF_INGAME_POPUP", *PREF_TEST_IG_POPUP = "PREF_TEST_IG_POPUP";
constexpr engine::JsonProfile kLenient{.takeNull = false};

// Text that is no date becomes the default DateTime, which IsMatchedTimeToShow treats as no bound.
// A UTC date is turned into local time, since the clock it is compared with is local too.
engine::DateTime LocalDateOf(std::string_view text) {
    const engine::DateTime date = engine::DateTime::Parse(text).value_or(engine::DateTime());
    return date.kind == engine::DateKind::Utc ? date.ToLocal() : date;
}

int ValueOf(std::string_view query) { return SQLiteService().ExecuteRemoteQuery(query).GetIntValueInRow(0, 0); }

}  // namespace

// ---------------------------------------------------------------- fetching
bool IngamePopupSystem::isInTestMode() { return engine::ThePreferences().Int(PREF_TEST_IG_POPUP) == 1; }

std::vector<std::string> IngamePopupSystem::GetConfigs() {
    const GameConfigFirebase& config = ConfigManager::Instance().GameConfigsFrb();
    // In test mode the test list replaces the live one; the two are not joined.
    return isInTestMode() ? config.INGAME_POPUP_Test : config.INGAME_POPUP;
}

engine::Routine IngamePopupSystem::DownloadAll() {
    // Both are needed: the configuration holds the list, and the check for the tutorial asks the
    // player's data.
    co_await engine::Until(
        [] { return FireBaseConfigManager::Instance().fetchCompleteOK && PlayerDataService::Instance().IsInit(); });
    // None is waited for here, so messages may be added in another order than the list's. The
    // carousel sorts them by priority.
    for (const std::string& url : GetConfigs()) DownloadConfig(url);
}

// The address is taken by value, because the coroutine can outlive the string in the caller's
// loop.
engine::Task<> IngamePopupSystem::DownloadConfig(std::string url) {
    const std::string file = FileNameOfUrl(url);
    try {
        // The document is stored under its file name without the last extension: offer.v2.json
        // gives offer.v2. A name without a dot stays whole, as rfind then returns npos.
        ParseConfigToList(co_await FetchDocumentOnce(url, "IngamePopups", file.substr(0, file.rfind('.'))));
    } catch (const std::runtime_error& error) {
        // A failed download costs this one message; the others go on.
        LogV2::LogWarning("[CSConfigDownloader] DownloadConfig url: " + url + " - error: " + error.what());
    }
}

void IngamePopupSystem::ParseConfigToList(const std::string& config) {
    const auto popup = std::make_shared<IngamePopup>();
    // A document with any problem is dropped whole, so no half-read message gets into the list.
    if (const engine::Problems problems = engine::ReadJson(*popup, config, kLenient); !problems.empty()) {
        return LogV2::LogError("[IngamePopupSystem] ParseConfigToList error: " + engine::ToText(problems));
    }
    if (IsWebAddress(popup->backgroundImageUrl)) {
        // The callback holds the message itself, which keeps it alive until the loading ends, even
        // if it is not due and never enters the list.
        LoadWebImage::PreloadImage(popup->backgroundImageUrl,
                                   [popup](bool success) { popup->isBackgroundLoaded = success; });
    }
    if (!IsReadyToShow(*popup)) return;
    CommunicationEventTracking::LogIngamePopupReady(popup->popupId);
    ingamePopups.push_back(popup);
    LogV2::Log("[IngamePopupSystem] Added igpopup popupId: " + popup->popupId);
}

// ---------------------------------------------------------------- which are due
bool IngamePopupSystem::IsReadyToShow(const IngamePopup& popup) {
    return IsPassedTutorial(popup.requirePassTutorial) &&
           IsMatchedTimeToShow(LocalDateOf(popup.dateTimeBegin), LocalDateOf(popup.dateTimeEnd),
                               popup.isRecipientTimeZone) &&
           !IsReachLimitShowPerDay(popup.popupId, popup.limitPerDay);
}

bool IngamePopupSystem::IsPassedTutorial(bool requirePassTutorial) {
    return !requirePassTutorial || PlayerDataService::Instance().IsTutorialDone();
}

bool IngamePopupSystem::IsMatchedTimeToShow(engine::DateTime timeBegin, engine::DateTime timeEnd,
                                            bool isRecipientTimeZone) {
    const TimeManager& clock = TimeManager::Instance();
    // Only the offset from UTC is taken from this date. It is that of the beginning's day, so
    // summer time counts as on that day; without a beginning, today's offset is used.
    const engine::DateTime local =
        (timeBegin.Year() > 1 ? timeBegin : engine::DateTime::Now()).As(engine::DateKind::Local);
    // Example for a device at UTC+7: a beginning of 09:00 is 02:00 in UTC, a difference of 7
    // hours, so a game time of 03:00 UTC is compared as 10:00.
    const engine::DateTime now = isRecipientTimeZone ? clock.GameTime() : clock.UtcGameTime() + (local - local.ToUtc());
    // The beginning is included and the end is not. An end that is not after the beginning, as
    // when it is missing, means that the message does not expire.
    return now >= timeBegin && (timeEnd <= timeBegin || now < timeEnd);
}

bool IngamePopupSystem::IsReachLimitShowPerDay(std::string_view popupId, int limitPerDay) {
    const IngamePopupPref* shown = Counters().FindPrefInList(popupId);
    // With a limit of 2, the third showing of a day is refused. A message without a counter passes
    // whatever its limit.
    return shown && shown->todayShowCount >= limitPerDay;
}

// An empty query counts as met. Otherwise the first value of the result decides: 1 for the
// beginning, and 0 for the end, whose condition must not have come true yet.
bool IngamePopupSystem::IsMatchedConditionToShow(std::string_view conditionBegin, std::string_view conditionEnd) {
    return (conditionBegin.empty() || ValueOf(conditionBegin) == 1) &&
           (conditionEnd.empty() || ValueOf(conditionEnd) == 0);
}

// ---------------------------------------------------------------- showing
void IngamePopupSystem::Show() {
    if (!carousel) return;
    // Messages whose picture has not arrived leave the list itself, not just this showing, and are
    // not counted.
    std::erase_if(ingamePopups, [](const auto& popup) { return !popup->isBackgroundLoaded; });
    // Counted before the carousel opens, whether or not the player gets as far as each card.
    for (const auto& popup : ingamePopups) SaveIngamePopupPref(popup->popupId);
    if (!ingamePopups.empty()) ShowCarousel(ingamePopups);
}

void IngamePopupSystem::ShowCarousel(const IngamePopups& ingamePopupList) const {
    // Checked here as well, because TestShow comes this way without passing through Show.
    if (carousel) carousel->Show(ingamePopupList);
}

std::string IngamePopupSystem::TestShow(const std::string& jsonConfig) const {
    const auto popup = std::make_shared<IngamePopup>();
    if (!engine::ReadJson(*popup, jsonConfig, kLenient).empty()) return "json syntax error";
    // The message goes straight to the carousel: it does not enter ingamePopups, and its showing
    // is not counted.
    ShowCarousel({popup});
    return "success";
}

// ---------------------------------------------------------------- counters
IngamePopupPrefList& IngamePopupSystem::Counters() {
    if (counters_) return *counters_;
    const std::string kept = engine::ThePreferences().Text(PREF_INGAME_POPUP);
    // The list must exist before ReadJson can fill it. When reading fails it is made anew below,
    // so nothing half-read remains, and counting starts from nothing.
    counters_.emplace();
    if (const engine::Problems problems = kept.empty() ? engine::Problems() : engine::ReadJson(*counters_, kept);
        !problems.empty()) {
        LogV2::LogError("[IngamePopupSystem] InitializeIngamePopupPrefList error: " + engine::ToText(problems));
        counters_.emplace();
    }
    for (IngamePopupPref& counter : counters_->ingamePopupPrefList) {
        // Has to come before the comparison, which relies on lastShowTime.
        MendPastDate(counter.lastShowTime, TimeManager::Instance().GameTime());
        // Whole days are compared: a message last shown at 23:50 yesterday starts again from 0 at
        // 00:10 today.
        if (counter.lastShowTime.Date() < TimeManager::Instance().GameTime().Date()) counter.todayShowCount = 0;
    }
    counters_->SavePref();
    return *counters_;
}

void IngamePopupSystem::SaveIngamePopupPref(const std::string& popupId) {
    const IngamePopupPref* before = Counters().FindPrefInList(popupId);
    // The new count is worked out before UpdatePref removes the old record, so a count of 1
    // becomes 2. The pointer must not be used after this call.
    Counters().UpdatePref({popupId, TimeManager::Instance().GameTime(), before ? before->todayShowCount + 1 : 1});
}

// The pointer leads into the vector and holds only until the next UpdatePref; null means that no
// showing is on record.
const IngamePopupPref* IngamePopupPrefList::FindPrefInList(std::string_view id) const {
    const auto found = std::ranges::find(ingamePopupPrefList, id, &IngamePopupPref::popupId);
    return found == ingamePopupPrefList.end() ? nullptr : &*found;
}

void IngamePopupPrefList::UpdatePref(IngamePopupPref newPrefData) {
    // Removing before adding keeps one record for each id. The move comes last, since the
    // comparison still reads the new record's id.
    std::erase_if(ingamePopupPrefList, [&](const IngamePopupPref& old) { return old.popupId == newPrefData.popupId; });
    ingamePopupPrefList.push_back(std::move(newPrefData));
    SavePref();
}

void IngamePopupPrefList::SavePref() const {
    engine::ThePreferences().SetText(PREF_INGAME_POPUP, engine::WriteJson(*this));
    engine::ThePreferences().Save();
}

}  // namespace game
