/*
 * Writes a translated caption with the number of remaining diamond videos to a label. A counted
 * reward, a change of language and a new day all lead to the same full repaint, which also runs
 * once on enabling.
 */
#include "game/songlists/commerce/LableLimitVideo.h"

#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "game/ads/AdHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/player/TimeManager.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

void LableLimitVideo::OnEnabled() {
    // The generic parameter lets one handler serve both the bus messages and the clock's event.
    const auto refresh = [this](const auto&) { Refresh(); };
    Listen(MessageBusType::RewardRubyCount, {*this, refresh});
    Listen(MessageBusType::LanguageChanged, {*this, refresh});
    TimeManager& clock = TimeManager::Instance();
    Listen(clock, clock.OnNewDay, {*this, refresh});
    Refresh();
}

void LableLimitVideo::Refresh() {
    if (!lblLimitVideo) return;
    // Assigned afresh each time, so the count appended below does not pile up.
    lblLimitVideo->text = LocalizationData::Get(localizeID);
    const int limit = ConfigManager::Instance().GameConfigsFrb().limitWatchVideoReward;
    if (limit < 1) return;
    lblLimitVideo->text += Format(" ({0}/{1})", AdHelper::DiamondVideosLeft(), limit);
}

}  // namespace game
