#include "game/devtools/panel/info/GMFCMInfo.h"

#include "engine/ui/widgets/TextField.h"
#include "game/analytics/AnalyticsHelper.h"

namespace game {

void GMFCMInfo::OnEnabled() { appsflyerID->SetTextSilently(AnalyticsHelper::GetAppsFlyerId()); }

}  // namespace game
