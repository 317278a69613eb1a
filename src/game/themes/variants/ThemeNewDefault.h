/*
 * A ThemeNormal that replaces the plain switch of backgrounds with a timed one, in which picture
 * and tint share a duration.
 */
#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "game/themes/core/ThemeNormal.h"

namespace game {

class ScrollTransitionSprite;

// Sweeps the next background in, starting at the perfect line.
class ThemeNewDefault : public ThemeNormal {
public:
    // Optional: without it the new picture appears at once.
    engine::Ref<ScrollTransitionSprite> _scrollTransitionSprite;
    float _transitionDuration = 1.5f;
    engine::Ref<engine::SpriteRenderer> _blurDecor;
    // A background beyond the end of this list leaves the tint unchanged.
    std::vector<engine::Color> _blurDecorColors;  // by background

    void ChangeBgMainSprite(int idx) override;
    DESCRIBED(ThemeNewDefault, _scrollTransitionSprite, _transitionDuration, _blurDecor, _blurDecorColors)

protected:
    void OnFirstFrame() override;
    void OnSyncLineChanged(const Message& message) override;

private:
    void AlignMask() const;
};

}  // namespace game
