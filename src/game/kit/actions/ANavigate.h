#pragma once
#include "game/kit/actions/BaseAction.h"
#include "game/kit/screens/NavigateData.h"

namespace game {

struct ANavigateData {
    std::string path;  // HOME, QUEST or DISCOVERY, then further steps: DISCOVERY/ARTIST/12
    DESCRIBED(ANavigateData, path)
};
class ANavigate : public BaseAction<ANavigateData> {
    void Execute(ActionCallback onSuccess, ActionCallback onFail) override;
    std::string Description() override;
    NavigateData Way() const;
};

}  // namespace game
