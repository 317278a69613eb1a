#include "game/liveops/events/EventNotificationDot.h"

#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/liveops/album/tables/ArtistCollectionSignals.h"
#include "game/liveops/events/EventService.h"

namespace game {

void EventNotificationDot::Construct(IArtistCollectionManager* artistCollectionManager, SignalBus* signalBus) {
    _artistCollectionManager = artistCollectionManager;
    if (!signalBus || !artistCollectionManager || !artistCollectionManager->IsInitialized()) return;
    packOpened_ = signalBus->Subscribe<OnCollectionRevealPopupClose>(
        {*this, [this](const OnCollectionRevealPopupClose&) { UpdateNotificationDot(); }});
}

void EventNotificationDot::OnCreated() {
    EventService::Instance().OnEventChanged += {this, &EventNotificationDot::UpdateNotificationDot};
}

void EventNotificationDot::UpdateNotificationDot() {
    const bool hasFragments = _artistCollectionManager && _artistCollectionManager->IsEnable() &&
                              _artistCollectionManager->ArtistFragment() > 0;
    Owner().SetActive(hasFragments || (EventService::Instance().HasEventActive() && !EventService::HasReturnedHome()));
    if (_bounceTween.Active()) _bounceTween.Rewind();
    _bounceTween.Kill();
    if (!hasFragments) return;
    const float y = Owner().LocalPosition().y;
    engine::Sequence bounce;
    for (int i = 0; i < 2; ++i) {
        bounce.Append(engine::MoveLocalYTo(Owner(), y + 10, 0.5))
            .Append(engine::MoveLocalYTo(Owner(), y, 0.5).SetEase(engine::Ease::OutBounce));
    }
    _bounceTween = bounce.Wait(2).SetLoops(-1).SetLife(*this);
}

}  // namespace game
