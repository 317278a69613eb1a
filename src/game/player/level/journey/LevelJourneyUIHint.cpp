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
    float _markHeight = 300;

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
    DESCRIBED(LevelJourneyUIHint, _hintObject, _hintText, _followDistanceCutoff, _hintDuration, _markHeight)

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
        _hintObject->SetActive(true);
        Vec3 last = Owner().ToLocal(target->Position());
        for (float elapsed = 0; elapsed < _hintDuration && target && target->Active(); elapsed += TheClock().delta) {
            const Vec3 place = Owner().ToLocal(target->Position());
            if (std::hypot(place.x - last.x, place.y - last.y) > _followDistanceCutoff) break;
            Put(last = place);
            co_await NextFrame();
        }
        _hintObject->SetActive(false);
    }
    // Below the mark; where the tab bar leaves no room for that, upside down above it.
    void Put(Vec3 place) {
        const bool isAbove = place.y - _hintObject->Get<RectBox>()->Height() < Owner().Get<RectBox>()->Area().y;
        const Vec3 upright{1, isAbove ? -1 : 1, 1};
        _hintObject->SetLocalPosition(isAbove ? place + Vec3(0, _markHeight, 0) : place);
        _hintObject->SetLocalScale(upright);
        _hintText->Owner().SetLocalScale(upright);
    }

    SubscriptionBag subscriptions_;
    Started hint_;
};

}  // namespace game
