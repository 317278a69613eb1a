/*
 * Logs the showing of the mission explanation, then loads its popup through SV_Root without data.
 */
#include "game/rewards/quests/QuestInfoPopup.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/ui/views/SV_Root.h"

namespace game {

void QuestInfoPopup::Show() {
    AnalyticsHelper::LogNormal("mission_info_shown");
    SV_Root::Instance().LoadPopup(PopupID::QuestInfo);
}

}  // namespace game
