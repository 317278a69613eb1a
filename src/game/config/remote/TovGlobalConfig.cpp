#include "game/config/remote/TovGlobalConfig.h"

namespace game {

const std::set<std::string>& TovGlobalConfig::hashAFEvent() const {
    if (!events_) events_.emplace(lstEventSendToAF.begin(), lstEventSendToAF.end());
    return *events_;
}

}  // namespace game
