#pragma once
#include "engine/scene/Entity.h"
#include "game/kit/bus/MessageBus.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace game {

// The older level number with a bar towards the next one.
class LevelBarUGUI : public engine::Component {
public:
    engine::Ref<engine::ProgressBar> progressbar;
    engine::Ref<engine::Label> lblLevel;
    engine::Ref<engine::Entity> ecffectLevelUp;

    void RefeshLevelBar() const;
    void playEccfecLevelUp(int level) const;
    void OpenLeaderBoard() const;
    void OpenProfile() const;
    DESCRIBED(LevelBarUGUI, progressbar, lblLevel, ecffectLevelUp, playEccfecLevelUp, OpenLeaderBoard, OpenProfile)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    MessageSubscriptions messages_;
};

}  // namespace game
