#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SignalBus.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/player/level/PlayerLevelService.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

// The bubble that tells how much experience a locked mark still needs. It follows the mark while the list scrolls.
class LevelJourneyUIHint : public Component, public Injected<LevelJourneyUIHint> {
public:
    Ref<Entity> _hintObject;
    Ref<Label> _hintText;
    float _followDistanceCutoff = 100;  // a mark that moves further in one frame has been reused
    float _hintDuration = 2;            // seconds

    void Construct(SignalBus* signalBus, PlayerLevelModel* levels) {
        subscriptions_.Dispose();
        if (!signalBus || !levels) return;
        subscriptions_.Add(
            signalBus->Subscribe<JourneyMarkClickedSignal>({this, &LevelJourneyUIHint::OnJourneyMarkClicked}));
    }
    void CancelHint() {
        hint_.End();
        _hintObject->SetActive(false);
    }
    DESCRIBED(LevelJourneyUIHint, _hintObject, _hintText, _followDistanceCutoff, _hintDuration)

protected:
    void OnDisabled() override { CancelHint(); }
    void OnDestroyed() override { subscriptions_.Dispose(); }

private:
    void OnJourneyMarkClicked(const JourneyMarkClickedSignal& signal) {
        if (signal.MarkState != JourneyMarkRewardState::Locked || !Active()) return;
        CancelHint();
        const std::string missing = FormatNumber(signal.ExpRequirement, "N0");
        hint_ = Start(ShowHint(signal.MarkTargetTransform, LocalizationData::Fill("journey.hint", {{"{0}", missing}})));
    }
    Routine ShowHint(Ref<Entity> target, std::string message) {
        co_await NextFrame();
        if (!target) co_return;
        _hintText->SetText(std::move(message));
        _hintObject->SetPosition(target->Position());
        _hintObject->SetActive(true);
        for (float elapsed = 0; elapsed < _hintDuration && target && target->Active(); elapsed += TheClock().delta) {
            const Vec3 moved = _hintObject->ToLocal(target->Position());
            if (std::hypot(moved.x, moved.y) > _followDistanceCutoff) break;
            _hintObject->SetPosition(target->Position());
            co_await NextFrame();
        }
        _hintObject->SetActive(false);
    }

    SubscriptionBag subscriptions_;
    Started hint_;
};

}  // namespace game
