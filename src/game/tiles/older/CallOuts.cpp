#include "game/tiles/older/CallOuts.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/animators/Animator.h"

namespace game {
namespace {

constexpr const char* kShow = "Show";
constexpr int kNone = 0, kPerfect = 3;

}  // namespace

void PerfectEffect::Show(int judgement) const {
    spriteImage->sprite = lstSprite.at(static_cast<std::size_t>(judgement));
    if (judgement != kNone) animator->SetTrigger(kShow);
}

void PerfectControl::ShowStatus(int status) {
    needShow = needShow && Active();
    if (!needShow) return;
    onShowStatus(status);
    if (lstPerfect.empty()) return;
    const bool isKnown = status >= kNone && status < kPerfect;
    lstPerfect[count_]->Show(isKnown ? status : kPerfect);
    count_ = (count_ + 1) % lstPerfect.size();
}

void LineCenterEffectOp1::OnFirstFrame() { perfectCtr->onShowStatus += {this, &LineCenterEffectOp1::OnShowStatus}; }

void LineCenterEffectOp1::OnShowStatus(int status) const {
    if (status > kNone && status <= kPerfect) Show(status);
}

void LineCenterEffectOp2::OnFirstFrame() { perfectCtr->onShowStatus += {this, &LineCenterEffectOp2::OnShowStatus}; }
void LineCenterEffectOp2::OnShowStatus(int) const { animator->SetTrigger(kShow); }

}  // namespace game
