#pragma once
#include "game/kit/container/Injected.h"
#include "game/liveops/events/EventBannerItem.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class LavaQuestService;
class LavaQuestTimer;
class VisualState;

// The quest's banner on home: how far the player is, the clock, and a mark while a leap waits to be seen.
class LavaQuestEventBannerItem : public EventBannerItem, public Injected<LavaQuestEventBannerItem> {
public:
    engine::Ref<engine::Image> _valueStageImage;
    engine::Ref<engine::Label> _valueStageText;
    engine::Ref<LavaQuestTimer> _lavaQuestTimer;
    float _stageAnimDuration = 0.5f;
    engine::Ref<VisualState> _visualState;  // on the way, at the top, resting, new
    engine::Ref<engine::Entity> _iconNotification;

    void Construct(LavaQuestService* lavaQuestService) { _lavaQuestService = lavaQuestService; }
    void OnButtonClicked() override;
    DESCRIBED(LavaQuestEventBannerItem, _valueStageImage, _valueStageText, _lavaQuestTimer, _stageAnimDuration,
              _visualState, _iconNotification)

private:
    void OnCreated() override;
    void OnEnabled() override { UpdateInfo(); }
    void UpdateInfo();
    void OnQuestEnd(bool /*isComplete*/) { UpdateInfo(); }
    void SetStage(int stage, bool animate);

    LavaQuestService* _lavaQuestService = nullptr;  // none where a script shows the banner alone
    double _lastClickTime = -1;
};

}  // namespace game
