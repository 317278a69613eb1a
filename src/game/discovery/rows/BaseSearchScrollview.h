#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "engine/ui/list/VirtualList.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Injected.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class Container;
class HorizontalSlideIcon;

// A titled, recycling row or grid of cards (templates/discovery/Row).
class BaseSearchScrollview : public engine::Component, public Injected<BaseSearchScrollview> {
public:
    engine::Ref<engine::VirtualList> loopList;
    engine::Ref<engine::Label> _title;
    engine::Ref<engine::Entity> seeAllBtn;
    engine::Ref<HorizontalSlideIcon> _horizontalSlideIcon;
    engine::Delegate<void()> onSeeAll;  // opens the whole list; without it the row has no such button

    void Construct(Container* resolver) { resolver_ = resolver; }
    const DiscoveryCategory& Model() const { return model_; }
    virtual void Refresh() {}
    virtual void OnSeeAllClicked();
    void OnClickNext() { Page(1); }
    void OnClickBack() { Page(-1); }

    DESCRIBED(BaseSearchScrollview, loopList, _title, seeAllBtn, _horizontalSlideIcon, OnSeeAllClicked, OnClickNext,
              OnClickBack)

protected:
    void OnCreated() override;
    void SetModel(DiscoveryCategory model);
    virtual void ShowNames() {}  // the language has changed: its cards have other names now
    engine::Entity& TakeCard();  // while the list is being filled
    void ShowSlideIcon() const;  // only when there is more than the row can show

    DiscoveryCategory model_;
    MessageSubscriptions messages_;

private:
    void Page(int by);
    Container* resolver_ = nullptr;
};

}  // namespace game
