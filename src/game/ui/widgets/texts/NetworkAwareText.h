#pragma once
#include "engine/scene/Component.h"

namespace game {

// Gives the label beside it one of two texts whenever it is shown: the second while there is no network.
class NetworkAwareText : public engine::Component {
public:
    std::string key, offlineKey;
    DESCRIBED(NetworkAwareText, key, offlineKey)

private:
    void OnEnabled() override;
};

}  // namespace game
