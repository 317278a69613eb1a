#pragma once
#include "game/ui/views/SVView.h"

namespace engine {
class Label;
}

namespace game {

class LavaQuestService;
class LavaQuestTimer;
class VisualState;

// Offers the quest outside of the lake; while it rests, says for how long.
class LavaQuestPopupEvent : public SVView {
public:
    engine::Ref<engine::Button> _closeButton, _okayButton, _playButton;
    engine::Ref<LavaQuestTimer> _lavaQuestTimer, _lavaQuestCooldownTimer;
    engine::Ref<VisualState> _visualState;  // open, resting
    engine::Ref<engine::Label> _descriptionText;

    void OnSet(const engine::Any& data) override;
    void OnKeyBack() override { OnCloseClicked(); }
    DESCRIBED(LavaQuestPopupEvent, _closeButton, _okayButton, _playButton, _lavaQuestTimer, _lavaQuestCooldownTimer,
              _visualState, _descriptionText)

private:
    void OnCreated() override;
    void Refresh();
    void OnQuestEnd(bool /*isComplete*/) { Refresh(); }
    void OnCloseClicked();
    void OnPlayClicked();
    bool Answer(const std::string& action);  // false: a second tap

    static constexpr double CLICK_COOLDOWN = 0.5;
    LavaQuestService* _lavaQuestService = nullptr;
    double _lastClickTime = -1;
};

}  // namespace game
