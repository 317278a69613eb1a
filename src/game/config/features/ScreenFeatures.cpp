#include "game/config/features/ScreenFeatures.h"

namespace game {

const std::set<std::string>& LeaderboardConfig::ActiveTab() const {
    if (!activeTab_) {
        activeTab_.emplace();
        for (std::string tab : EnableTab) {
            for (char& c : tab) c = c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c;
            activeTab_->insert(std::move(tab));
        }
    }
    return *activeTab_;
}

}  // namespace game
