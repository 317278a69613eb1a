#include "engine/ui/Image.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SignalBus.h"
#include "game/kit/signals/SubscriptionBag.h"

namespace game {

// Has a song card's background drawn anew when the overlay changes.
class SongCardDynamicBackground : public engine::Component, public Injected<SongCardDynamicBackground> {
public:
    engine::Ref<engine::Image> _background;

    void Construct(SignalBus& signalBus) {
        signals_.Add(signalBus.Subscribe<SongCardBackgroundSignal>({*this, [this](const SongCardBackgroundSignal&) {
                                                                        _background->SetEnabled(false);
                                                                        _background->SetEnabled(true);
                                                                    }}));
    }
    DESCRIBED(SongCardDynamicBackground, _background)

private:
    void OnDestroyed() override { signals_.Dispose(); }
    SubscriptionBag signals_;
};

}  // namespace game
