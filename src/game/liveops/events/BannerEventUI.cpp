#include "game/liveops/events/BannerEventUI.h"

#include "engine/ui/ReadyToShow.h"
#include "engine/ui/RectBox.h"
#include "game/liveops/events/CarouselPageIndicator.h"
#include "game/liveops/events/EventBannerItem.h"
#include "game/liveops/events/SnapCarouselView.h"

namespace game {

void BannerEventUI::OnCreated() {
    CellView::OnCreated();
    if (_carousel && _indicator) _carousel->OnPageChanged += {_indicator.Get(), &CarouselPageIndicator::SetActiveIndex};
    EventService::Instance().OnEventChanged += {this, &BannerEventUI::RefreshFromService};
}

// The list drops the row while no event is on.
void BannerEventUI::RefreshFromService() {
    if (!Active() || !EventService::Instance().IsInitialized()) return;
    const std::vector<EventName> active = EventService::Instance().ActiveEvents();
    std::erase_if(_pages, [&](const auto& page) {
        const bool isOver = std::ranges::count(active, page.first) == 0;
        if (isOver) engine::Destroy(*page.second);
        return isOver;
    });
    for (const EventName name : active) {
        if (!_pages.contains(name) && _loading.insert(name).second) Start(SpawnBannerAsync(name));
    }
    RebuildCarousel();
}

engine::Routine BannerEventUI::SpawnBannerAsync(EventName name) {
    const engine::Ref<EventBannerItem> banner = co_await EventService::LoadBannerTemplateAsync(name, LifeToken());
    if (banner) co_await engine::ReadyToShow(banner->Owner().Root(), _container);
    _loading.erase(name);
    if (!banner || std::ranges::count(EventService::Instance().ActiveEvents(), name) == 0) co_return;
    engine::Entity& page = engine::Copy(*_pageTemplate, _container.Get());
    page.SetActive(true);
    const engine::Entity& original = banner->Owner().Root();
    engine::RectBox& box =
        engine::RectBox::On(_resolver ? _resolver->Instantiate(original, &page) : engine::Copy(original, &page));
    const float height = box.Height();
    box.Put(engine::BoxPlace::MiddleRow);  // as wide as the songs around it, also on a tablet
    box.SetSizeDelta({0, height});
    box.SetAnchoredPosition(engine::Vec2(0));
    _pages[name] = page;
    RebuildCarousel();
}

void BannerEventUI::RebuildCarousel() {
    EventOrderMap orders = EventService::Instance().EventOrders();
    std::vector<std::pair<EventName, engine::Ref<engine::Entity>>> ranked(_pages.begin(), _pages.end());
    std::ranges::stable_sort(ranked, {}, [&](const auto& page) { return orders[page.first]; });
    for (std::size_t rank = 0; rank < ranked.size(); ++rank) ranked[rank].second->SetSiblingIndex(rank);
    if (_carousel) _carousel->Rebuild();
    if (!_indicator) return;
    _indicator->Build(static_cast<int>(_pages.size()));
    _indicator->SetActiveIndex(_carousel ? _carousel->CurrentPage() : 0);
}

}  // namespace game
