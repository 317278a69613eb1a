#pragma once
#include "engine/base/DateTime.h"
#include "game/kit/singletons/SingletonOf.h"
#include "game/ui/popups/MessagePopup.h"

namespace game {

// Which versions of the game have to be updated, which are offered an update, and how often. Versions are written
// a.b.c.
struct RequireUpdateConfig {
    std::string forceVersion, optionalVersion;  // for all versions below these
    std::vector<std::string> forceSpecificVersions;
    int maxShow = 0, showPerSession = 0, showPerDay = 0;
    DESCRIBED(RequireUpdateConfig, forceVersion, optionalVersion, forceSpecificVersions, maxShow, showPerSession,
              showPerDay)
};

struct RequireUpdatePopupData {
    MessagePopup::MessagePopupData messageData;
    bool isForceUpdate = false;
};

// Applies a RequireUpdateConfig, and counts how often the player was asked.
class RequireUpdatePopupHandler : public SingletonOf<RequireUpdatePopupHandler> {
public:
    RequireUpdatePopupHandler() { RenewDay(); }
    static void RenewDay();  // begins the day's count anew on a later day

    static std::int64_t ParseVersionToLong(const std::string& version);  // 0 with fewer than three parts
    static int CompareVersions(const std::string& version1, const std::string& version2);  // 1 when the first is older
    static bool IsNewDay(engine::DateTime lastDate);

    static bool IsForceUpdate();
    static bool IsInForceSpecificVersions();
    bool IsOptionalUpdate() const;
    void StoreCheckedOptionalUpdateVersion();
    void NoteShown(bool isForce);  // not before the popup opens: it may have to give way to others
    static void CacheConfig();     // starts the counts anew for another optional version

    engine::Task<bool> AskIfDue();  // a step of the home screen's queue
    // Ends when the popup has closed. False when it never came to the screen.
    static engine::Task<bool> ShowRequireUpdatePopup(bool isForce, engine::Delegate<void()> onClose = {});

private:
    int showPerSessionCount_ = 0;
};

}  // namespace game
