#pragma once
#include "engine/scene/Component.h"

namespace engine {
class RectBox;
}

namespace game {

// Keeps what the mascot says on the screen: the bubble becomes as much narrower as it would stand out.
class BubbleChatUI : public engine::Component {
public:
    engine::Ref<engine::RectBox> parentRect, bubbleChatRect;

    void CacheValues();
    void FitWithParentWidth() const;
    void ResetSize() const;
    DESCRIBED(BubbleChatUI, parentRect, bubbleChatRect, FitWithParentWidth, ResetSize)

private:
    void OnCreated() override { CacheValues(); }
    float originalXSize_ = 0;
};

}  // namespace game
