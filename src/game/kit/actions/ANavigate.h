#pragma once
#include "game/app/MergeSceneType.h"
#include "game/kit/actions/BaseAction.h"

namespace game {

// A way through the home screen: a tab and what to open in it, one step after the other.
struct NavigateData {
    MergeSceneType mergeScene = MergeSceneType::NONE;
    std::vector<std::string> paths;
    ActionCallback onSuccess;
    ActionCallback onFail;
};

// Opens the home screen, if need be, and follows the way there.
class IHomeNavigator {
public:
    virtual ~IHomeNavigator() = default;
    virtual void Navigate(NavigateData way) = 0;
    static std::shared_ptr<IHomeNavigator>& Current();
};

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
