#include "game/safemode/tabbyfray/view/BackgroundManager.h"

#include "engine/scene/Scenes.h"
#include "game/safemode/tabbyfray/view/BackgroundScroller.h"

namespace game::tabbyfray {

void BackgroundManager::OnEnabled() {
    Listen(engine::TheScenes().unloaded, {this, &BackgroundManager::OnSceneUnloaded});
}
void BackgroundManager::OnDisabled() { StopListening(); }
void BackgroundManager::AddBackgroundScroller(BackgroundScroller& scroller) {
    RemoveBackgroundScroller(scroller);
    backgroundScrollers.emplace_back(scroller);
}
void BackgroundManager::RemoveBackgroundScroller(BackgroundScroller& scroller) {
    std::erase(backgroundScrollers, engine::Ref(scroller));
}
void BackgroundManager::GlobalPause() {
    for (const auto& scroller : backgroundScrollers) {
        if (scroller) scroller->AllStop();
    }
}
void BackgroundManager::GlobalResume(float defaultSpeed) {
    for (const auto& scroller : backgroundScrollers) {
        if (!scroller) continue;
        scroller->scrollSpeed = defaultSpeed;
        scroller->enableYStretch = true;
    }
}

}  // namespace game::tabbyfray
