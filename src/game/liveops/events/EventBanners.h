#pragma once
#include "engine/motion/Tween.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Subscription.h"
#include "game/liveops/events/EventService.h"
#include "game/songlists/list/CellView.h"

namespace engine {
class Button;
}  // namespace engine

namespace game {

class CarouselPageIndicator;
class IArtistCollectionManager;
class SignalBus;
class SnapCarouselView;

// The base of an event's banner in the home list.
class EventBannerItem : public engine::Component {
public:
    engine::Ref<engine::Button> _button;

    virtual void OnButtonClicked() {}
    DESCRIBED(EventBannerItem, _button)

protected:
    void OnCreated() override;  // a class that has this hook, too, calls it
};

// The row of the home list that holds a page for the banner of each event that is on.
class BannerEventUI : public CellView, public Injected<BannerEventUI> {
public:
    engine::Ref<engine::Entity> _container, _pageTemplate;
    engine::Ref<SnapCarouselView> _carousel;
    engine::Ref<CarouselPageIndicator> _indicator;

    void Construct(Container& resolver) { _resolver = &resolver; }
    void RefreshFromService();
    DESCRIBED(BannerEventUI, _container, _pageTemplate, _carousel, _indicator)

private:
    void OnCreated() override;
    void OnEnabled() override { RefreshFromService(); }
    void OnDisabled() override { _loading.clear(); }
    engine::Routine SpawnBannerAsync(EventName name);
    void RebuildCarousel();

    Container* _resolver = nullptr;
    std::map<EventName, engine::Ref<engine::Entity>> _pages;
    std::set<EventName> _loading;
};

// A dot that tells of an event until the player has been home during one. It bounces for artist fragments.
class EventNotificationDot : public engine::Component, public Injected<EventNotificationDot> {
public:
    void Construct(IArtistCollectionManager* artistCollectionManager, SignalBus* signalBus);
    DESCRIBED(EventNotificationDot)

private:
    void OnCreated() override;
    void OnEnabled() override { UpdateNotificationDot(); }
    void OnDisabled() override { _bounceTween.Kill(); }
    void OnDestroyed() override { packOpened_.Dispose(); }
    void UpdateNotificationDot();

    IArtistCollectionManager* _artistCollectionManager = nullptr;
    Subscription packOpened_;
    engine::Tween _bounceTween;
};

}  // namespace game
