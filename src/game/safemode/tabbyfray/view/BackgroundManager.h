#pragma once
#include "game/kit/signals/Listening.h"
#include "game/safemode/tabbyfray/core/Managers.h"

namespace game::tabbyfray {

class BackgroundScroller;

// Knows all backgrounds that scroll, so that a level can halt them.
class BackgroundManager final : public SingletonAutoMono<BackgroundManager>, protected Listening {
public:
    void AddBackgroundScroller(BackgroundScroller& scroller);
    void RemoveBackgroundScroller(BackgroundScroller& scroller);
    void GlobalPause();
    void GlobalResume(float defaultSpeed);
    DESCRIBED(BackgroundManager)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnSceneUnloaded(const std::string&) { backgroundScrollers.clear(); }
    std::vector<engine::Ref<BackgroundScroller>> backgroundScrollers;
};

}  // namespace game::tabbyfray
