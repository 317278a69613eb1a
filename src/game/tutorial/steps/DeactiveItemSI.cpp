/*
 * Hides a list of objects in turn, either at once or by shrinking them to nothing first, and can
 * hold back the rest of the list until one of them is gone.
 */
#include "engine/motion/TweenValue.h"
#include "game/tutorial/steps/SequenceItemBase.h"

namespace game::sequences {

using namespace engine;

enum class Leaving : int { ScaleOut = 0, FadeOut = 1 };  // an object that fades out is gone at once

DESCRIBED_ENUM(Leaving, ScaleOut, FadeOut)

struct DeactiveItemAnim {
    Ref<Entity> item;
    Leaving animType = Leaving::ScaleOut;
    Ease tween = Ease::OutQuad;
    float duration = 0;
    bool waitFinish = false;
    DESCRIBED(DeactiveItemAnim, item, animType, tween, duration, waitFinish)
};

// Hides objects, each in its own way.
class DeactiveItemSI : public SequenceItemBase {
public:
    std::vector<DeactiveItemAnim> _items;

    Routine Perform() override {
        // The copy lives in the coroutine, so the loop can go on after a wait even if this item
        // has been destroyed.
        const std::vector<DeactiveItemAnim> items = _items;
        for (const DeactiveItemAnim& one : items) {
            const Ref<Entity> item = one.item;
            if (!item) continue;
            if (one.animType == Leaving::FadeOut) item->SetActive(false);
            else ScaleTo(*item, 0.0f, one.duration).SetEase(one.tween).OnComplete([item] { item->SetActive(false); });
            // A destroyed object ends the wait too. Without waitFinish the next object starts at
            // once, so several may shrink together.
            if (one.waitFinish) co_await Until([&] { return !item || !item->OwnActive(); });
        }
    }
    DESCRIBED(DeactiveItemSI, _items)
};

}  // namespace game::sequences
