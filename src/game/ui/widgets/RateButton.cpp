/*
 * Logs the click for analytics, then has the platform open the store address kept in GameInfo.
 */
#include "game/ui/widgets/RateButton.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "platform/browser/Browser.h"

namespace game {

void RateButton::OpenExternalRatingUI() {
    AnalyticsHelper::LogNormal("rating_click");
    platform::OpenUrl(Singleton::GameInfo().AppStoreUrl);
}

}  // namespace game
