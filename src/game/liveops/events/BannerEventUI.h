#pragma once
#include "game/kit/container/Injected.h"
#include "game/liveops/events/EventService.h"
#include "game/songlists/list/CellView.h"

namespace game {

class CarouselPageIndicator;
class SnapCarouselView;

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

}  // namespace game
