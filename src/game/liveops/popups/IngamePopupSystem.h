#pragma once
#include "engine/base/DateTime.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

class CarouselViewController;

// A message that is published as a small document on the server. Its texts are keys, or stand for themselves.
struct IngamePopup {
    std::string popupId, title, content;
    int contentTextSize = 0, contentTextAlignment = 0;
    float contentTopPadding = 0, contentHeight = 0;
    std::string backgroundImageUrl;
    int priority = 0, limitPerDay = 0;
    bool showCloseButton = false, showConfirmButton = false;
    std::string onClose, onConfirm;  // actions
    std::string buttonConfirmText;
    std::string conditionBegin, conditionEnd;  // SQL on the event database
    std::string dateTimeBegin, dateTimeEnd;    // what is no date is no bound
    bool isRecipientTimeZone = false, requirePassTutorial = false;
    bool isBackgroundLoaded = false;

    DESCRIBED(IngamePopup, popupId, title, content, contentTextSize, contentTextAlignment, contentTopPadding,
              contentHeight, backgroundImageUrl, priority, limitPerDay, showCloseButton, onClose, showConfirmButton,
              onConfirm, buttonConfirmText, conditionBegin, conditionEnd, dateTimeBegin, dateTimeEnd,
              isRecipientTimeZone, requirePassTutorial)
};
using IngamePopups = std::vector<std::shared_ptr<IngamePopup>>;

// How often a message was shown on the day it was last shown.
struct IngamePopupPref {
    std::string popupId;
    engine::DateTime lastShowTime;
    int todayShowCount = 0;
    DESCRIBED(IngamePopupPref, popupId, lastShowTime, todayShowCount)
};

struct IngamePopupPrefList {
    std::vector<IngamePopupPref> ingamePopupPrefList;

    const IngamePopupPref* FindPrefInList(std::string_view id) const;
    void UpdatePref(IngamePopupPref newPrefData);  // and saves
    void SavePref() const;
    DESCRIBED(IngamePopupPrefList, ingamePopupPrefList)
};

// Fetches the messages that remote configuration lists, once a run, and hands those that are due to the carousel.
class IngamePopupSystem : public MonoSingleton<IngamePopupSystem> {
public:
    IngamePopups ingamePopups;  // that are due
    engine::Ref<CarouselViewController> carousel;
    bool IsShowing = false, HasShownThisSession = false;
    engine::Event<> OnPopupShowAll, OnPopupCloseAll;  // the carousel comes and goes

    void Init() { StartStep(DownloadAll()); }
    static bool isInTestMode();
    static std::vector<std::string> GetConfigs();
    void ParseConfigToList(const std::string& config);
    void Show();  // those whose pictures have arrived; each counts as shown
    void ShowCarousel(const IngamePopups& ingamePopupList) const;
    std::string TestShow(const std::string& jsonConfig) const;  // without any check; "success", or what is wrong

    bool IsReadyToShow(const IngamePopup& popup);
    static bool IsPassedTutorial(bool requirePassTutorial);
    static bool IsMatchedTimeToShow(engine::DateTime timeBegin, engine::DateTime timeEnd, bool isRecipientTimeZone);
    bool IsReachLimitShowPerDay(std::string_view popupId, int limitPerDay);
    static bool IsMatchedConditionToShow(std::string_view conditionBegin, std::string_view conditionEnd);

    DESCRIBED(IngamePopupSystem)

private:
    engine::Routine DownloadAll();
    engine::Task<> DownloadConfig(std::string url);
    IngamePopupPrefList& Counters();
    void SaveIngamePopupPref(const std::string& popupId);

    std::optional<IngamePopupPrefList> counters_;
};

}  // namespace game
