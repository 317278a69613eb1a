/*
 * Sweeps from one background to the next while the blur decoration takes on its new tint in the
 * same time. The sweep's mask follows the height of the perfect line, so it is aligned on the
 * first frame and again whenever the line changes.
 */
#include "game/themes/variants/ThemeNewDefault.h"

#include "engine/motion/PictureTweens.h"
#include "engine/motion/Tween.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/themes/backgrounds/ScrollTransitionSprite.h"

namespace game {

void ThemeNewDefault::OnFirstFrame() {
    ThemeNormal::OnFirstFrame();
    timeChangeBg = 0;
    AlignMask();
}

void ThemeNewDefault::ChangeBgMainSprite(int idx) {
    if (!HasBackground()) return;
    const int index = ValidateMoodIndex(idx);
    const auto at = static_cast<std::size_t>(index);
    // The first background has no picture to sweep away, so it is set directly, as it is when
    // there is no transition sprite.
    if (_scrollTransitionSprite && bgSprite->sprite) {
        _scrollTransitionSprite->ChangeSprite(moodChangeBgs[at].Get(), _transitionDuration);
    } else {
        bgSprite->sprite = moodChangeBgs[at];
    }
    if (_blurDecor && at < _blurDecorColors.size()) {
        engine::TheTweens().Kill(*_blurDecor);
        engine::ColorTo(*_blurDecor, _blurDecorColors[at], _transitionDuration);
    }
    // The base version isn't called, so the change is announced here, with the validated index.
    AnnounceBackground(index);
}

void ThemeNewDefault::OnSyncLineChanged(const Message& message) {
    ThemeNormal::OnSyncLineChanged(message);
    // Aligned after the base has handled the message, so that the line's latest position counts.
    AlignMask();
}

void ThemeNewDefault::AlignMask() const {
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    if (!core || !perfectImg || !_scrollTransitionSprite) return;
    const float height = core->cam->WorldToViewport(perfectImg->Position()).y;
    // Maps a viewport height of 0 to 1 onto an offset of 1 to -1: 0.25 gives 0.5, and the middle
    // gives 0. The clamp holds a line outside the view at the nearest edge.
    _scrollTransitionSprite->SetMaskOffset({0, 1 - 2 * std::clamp(height, 0.0f, 1.0f)});
}

}  // namespace game
