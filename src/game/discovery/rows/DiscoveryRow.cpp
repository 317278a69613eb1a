#include "game/discovery/rows/DiscoveryRow.h"

#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/UiTweens.h"

namespace game {

using namespace engine;

void UGUI_Util::ShowAnim(CanvasGroup& group, bool skipAnim) {
    TheTweens().Kill(group);
    group.interactable = group.blocksTouches = true;
    group.Owner().SetActive(true);
    if (skipAnim) group.alpha = 1;
    else FadeTo(group, 1, animTime).SetEase(Ease::InQuad);
}

void UGUI_Util::HideAnim(CanvasGroup& group, bool skipAnim) {
    TheTweens().Kill(group);
    group.interactable = group.blocksTouches = false;
    const auto hide = [&group] {
        group.alpha = 0;
        group.Owner().SetActive(false);
    };
    if (skipAnim) hide();
    else FadeTo(group, 0, animTime).SetEase(Ease::OutQuad).OnComplete({group, hide});
}

}  // namespace game
