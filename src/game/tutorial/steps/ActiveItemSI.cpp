#include "engine/motion/TweenValue.h"
#include "game/tutorial/steps/SequenceItemBase.h"

namespace game::sequences {

using namespace engine;

// Shows an object with a bounce, and may hide it later.
class ActiveItemSI : public SequenceItemBase {
public:
    Ref<Entity> _target;
    float _deactivateDelay = -1;  // seconds; below 0 it stays
    bool _useEvents = false;
    Event<> _onDisable;

    Routine Perform() override {
        const Ref<Entity> target = _target;
        const Vec3 scale = target->LocalScale();
        target->SetActive(true);
        ScaleTo(*target, scale, 0.5).From(Vec3(0)).SetEase(Ease::OutElastic);
        if (_deactivateDelay < 0) co_return;
        co_await Seconds(_deactivateDelay);
        if (!target) co_return;
        ScaleTo(*target, 0.0f, 0.3).SetEase(Ease::InBack).OnComplete([target, scale] {
            target->SetActive(false);
            target->SetLocalScale(scale);  // so that it can be shown again
        });
    }
    DESCRIBED(ActiveItemSI, _target, _deactivateDelay, _useEvents, _onDisable)

private:
    void OnDisabled() override {
        if (_useEvents) _onDisable();
    }
};

}  // namespace game::sequences
