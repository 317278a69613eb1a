#pragma once
#include "engine/motion/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "game/liveops/lavaquest/stage/LavaQuestSoundName.h"

namespace game {

// A part of a message that steps in: what its group holds, or else a single picture.
struct AnimatedElement {
    engine::Ref<engine::CanvasGroup> CanvasGroup;
    engine::Ref<engine::Image> Image;
    LavaQuestSoundData SoundData;

    engine::Entity* Transform() const;  // null without either
    void SetAlpha(float alpha) const;
    engine::Tween DOFadeAnim(float endValue, double duration) const;
    void SetActive(bool active) const;
    DESCRIBED(AnimatedElement, CanvasGroup, Image, SoundData)
};

}  // namespace game
