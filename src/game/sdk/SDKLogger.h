#pragma once
#include "engine/scene/Component.h"

namespace game {

// Says in the log which kits have started, in which versions.
class SDKLogger : public engine::Component {
public:
    static void ShowLog(std::string sdkName, std::vector<std::string> description);
    DESCRIBED(SDKLogger)

private:
    void OnFirstFrame() override;
};

}  // namespace game
