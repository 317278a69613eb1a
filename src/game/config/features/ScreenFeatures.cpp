/*
 * Builds the lower-case set of leaderboard tabs on first use and keeps it.
 */
#include "game/config/features/ScreenFeatures.h"

#include "engine/base/text/Text.h"

namespace game {

const std::set<std::string>& LeaderboardConfig::ActiveTab() const {
    // Tests for a set, not for entries, so an empty set is kept too.
    if (!activeTab_) {
        activeTab_.emplace();
        for (const std::string& tab : EnableTab) activeTab_->insert(engine::ToLower(tab));
    }
    return *activeTab_;
}

}  // namespace game
