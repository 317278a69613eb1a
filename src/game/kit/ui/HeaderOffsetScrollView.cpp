/*
 * Links a scroll view with the list on the same object and with a set of item handlers. OnCreated
 * collects the handlers and gives the list its header prefab, and the first frame then sets the
 * header's size. After that each movement goes to the handlers as a ScrollData, unless the header
 * is off. Without a header handler on the list, the item handlers are still told.
 */
#include "game/kit/ui/HeaderOffsetScrollView.h"

#include "engine/ui/RectBox.h"
#include "engine/ui/widgets/ScrollView.h"

namespace game {

void HeaderOffsetScrollView::OnCreated() {
    for (const engine::Ref<engine::Entity>& object : _onScrollHandlerObjects) {
        if (auto* handler = object ? object->Get<IScrollViewHeaderItemHandler>() : nullptr) AddOnScrollHandler(handler);
    }
    _scrollViewHeaderHandler = _scrollView->Owner().Get<IScrollViewHeaderHandler>();
    if (_scrollViewHeaderHandler) _scrollViewHeaderHandler->AddHeaderPrefab(*_headerPrefab, _headerRect->Size());
    _scrollView->moved += {this, &HeaderOffsetScrollView::HandleScrollChanged};
}

void HeaderOffsetScrollView::RemoveOnScrollHandler(Handler handler) {
    // A handler added twice is held twice, and each removal takes out only the earliest entry.
    const auto first = std::ranges::find(_headerOnScrollHandlers, handler);
    if (first != _headerOnScrollHandlers.end()) _headerOnScrollHandlers.erase(first);
}

void HeaderOffsetScrollView::AddOnScrollHandlers(std::span<const Handler> handlers) {
    for (const Handler& handler : handlers) AddOnScrollHandler(handler);
}

void HeaderOffsetScrollView::RemoveOnScrollHandlers(std::span<const Handler> handlers) {
    for (const Handler& handler : handlers) RemoveOnScrollHandler(handler);
}

void HeaderOffsetScrollView::Switch(bool on) {
    isEnabled_ = on;
    Resize();
    // Goes through a copy, so handlers may add or remove others while they are being told.
    for (const Handler& handler : std::vector(_headerOnScrollHandlers)) {
        if (handler) on ? handler->OnHeaderEnabled() : handler->OnHeaderDisabled();
    }
}

void HeaderOffsetScrollView::Resize() const {
    if (!_scrollViewHeaderHandler) return;
    _scrollViewHeaderHandler->UpdateHeaderSize(isEnabled_ ? _headerRect->Size() : engine::Vec2(0));
}

void HeaderOffsetScrollView::HandleScrollChanged(engine::Vec2 scroll) {
    // Part has its y the other way up: 0.25 there becomes a position of 0.75 and a Percent of
    // 0.25.
    const engine::Vec2 part = _scrollView->Part(), position(part.x, 1 - part.y);
    const ScrollData data{this, position, engine::Vec2(1) - position, scroll.y};
    // Both conditions are tested anew for each handler, as one of them may switch the header off,
    // which ends the round, or change the list.
    for (std::size_t i = 0; isEnabled_ && i < _headerOnScrollHandlers.size(); ++i) {
        if (const Handler handler = _headerOnScrollHandlers[i]) handler->OnHeaderScroll(data);
    }
}

}  // namespace game
