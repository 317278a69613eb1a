#include "game/liveops/events/EventBanners.h"

#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/ReadyToShow.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/widgets/Button.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/liveops/album/tables/ArtistCollectionSignals.h"
#include "game/liveops/events/SnapCarouselView.h"

namespace game {

void EventBannerItem::OnCreated() {
    if (_button) _button->clicked += {this, &EventBannerItem::OnButtonClicked};
}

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
    box.Put(engine::BoxPlace::Center);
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
    const bool hasFragments = _artistCollectionManager && _artistCollectionManager->ArtistFragment() > 0;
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
