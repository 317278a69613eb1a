#pragma once
#include "game/safemode/tabbyfray/ui/BasePanel.h"

namespace game::tabbyfray {

// How far a scene or a download is. It hides itself when that is there.
class LoadingPanel final : public BasePanel {
public:
    void ShowMe() override;
    void HideMe() override;
    void OnSceneLoading(float progress);
    DESCRIBED(LoadingPanel)

private:
    EventListeners listeners_;
};

}  // namespace game::tabbyfray
