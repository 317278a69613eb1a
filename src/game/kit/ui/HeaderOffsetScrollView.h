#pragma once
#include "engine/scene/Component.h"

namespace engine {
class RectBox;
class ScrollView;
}  // namespace engine

namespace game {

class HeaderOffsetScrollView;

struct ScrollData {
    HeaderOffsetScrollView* ScrollView;
    engine::Vec2 ScrollPosition;  // from 0 to 1; y is 1 at the top
    engine::Vec2 Percent;         // 1 less that
    float Distance;               // how far the content has gone up
};

// A list that can make room for a header above its first row.
class IScrollViewHeaderHandler {
public:
    virtual ~IScrollViewHeaderHandler() = default;
    virtual void AddHeaderPrefab(engine::Entity& headerPrefab, engine::Vec2 size) = 0;
    virtual void UpdateHeaderSize(engine::Vec2 size) = 0;  // zero hides it
};

// Something that moves, fades or shrinks as the header scrolls away.
class IScrollViewHeaderItemHandler {
public:
    virtual ~IScrollViewHeaderItemHandler() = default;
    virtual void OnHeaderScroll(const ScrollData& data) = 0;
    virtual void OnHeaderEnabled() {}
    virtual void OnHeaderDisabled() {}
};

// Gives a scroll view a header as large as a box, and tells item handlers of every movement while the header is on.
class HeaderOffsetScrollView : public engine::Component {
public:
    using Handler = engine::Ref<IScrollViewHeaderItemHandler>;

    engine::Ref<engine::ScrollView> _scrollView;  // its object carries the list
    engine::Ref<engine::RectBox> _headerRect;
    engine::Ref<engine::Entity> _headerPrefab;
    std::vector<engine::Ref<engine::Entity>> _onScrollHandlerObjects;

    void AddOnScrollHandler(Handler handler) { _headerOnScrollHandlers.push_back(handler); }
    void RemoveOnScrollHandler(Handler handler);
    void AddOnScrollHandlers(std::span<const Handler> handlers);
    void RemoveOnScrollHandlers(std::span<const Handler> handlers);
    void EnableHeader() { Switch(true); }
    void DisableHeader() { Switch(false); }
    DESCRIBED(HeaderOffsetScrollView, _scrollView, _headerRect, _headerPrefab, _onScrollHandlerObjects, EnableHeader,
              DisableHeader)

private:
    void OnCreated() override;
    void OnFirstFrame() override { Resize(); }
    void Switch(bool on);
    void Resize() const;
    void HandleScrollChanged(engine::Vec2 scroll);

    std::vector<Handler> _headerOnScrollHandlers;
    engine::Ref<IScrollViewHeaderHandler> _scrollViewHeaderHandler;
    bool isEnabled_ = true;
};

}  // namespace game
