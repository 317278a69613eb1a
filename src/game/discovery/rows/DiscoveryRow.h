#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "engine/ui/list/ListCell.h"
#include "engine/ui/list/VirtualList.h"
#include "game/config/tables/ConfigArtistDiscovery.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Injected.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/packs/ConfigSongPackItem.h"

namespace engine {
class CanvasGroup;
class Image;
class Label;
class ScrollView;
}  // namespace engine

namespace game {

class Container;

// A row of dots of which one, first, middle or last, tells how far a row has scrolled.
class HorizontalSlideIcon : public engine::Component {
public:
    engine::Ref<engine::Entity> _slideIcon;
    void UpdateProgress(float progress);
    DESCRIBED(HorizontalSlideIcon, _slideIcon)
};

// Shows or hides a card's child "XmasSnow", as remote configuration says.
void DressForSeason(const engine::Entity& card);

// The card of one record in a row or grid.
template <class T>
class BaseSearchItem : public engine::Component {
public:
    using Record = std::shared_ptr<T>;
    using OnClick = engine::Delegate<void(const Record&, const DiscoveryCategory&)>;

    int tempPos = 0;  // in its row, from 1

    const Record& Data() const { return data_; }
    void SetData(Record data, DiscoveryCategory model, OnClick onClickItem = {}) {
        data_ = std::move(data);
        model_ = std::move(model);
        onClickItem_ = std::move(onClickItem);
        DressForSeason(Owner());
        if (data_) Show();
    }

protected:
    virtual void Show() = 0;
    void ReportClick() const {
        if (!IsSearchCurrent()) CurrentDiscoveryModel() = model_;
        if (onClickItem_) onClickItem_(Record(data_), DiscoveryCategory(model_));  // copies: it may rebind this card
    }

    Record data_;
    DiscoveryCategory model_;
    OnClick onClickItem_;
};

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
    engine::Entity& TakeCard();  // while the list is being filled

    DiscoveryCategory model_;
    MessageSubscriptions messages_;

private:
    void Page(int by);
    Container* resolver_ = nullptr;
};

// A row whose cards are BaseSearchItem<T>.
template <class T>
class BaseSearchScrollviewData : public BaseSearchScrollview {
public:
    using Item = BaseSearchItem<T>;
    using Records = std::vector<std::shared_ptr<T>>;

    virtual void InitData(DiscoveryCategory model, Records data, typename Item::OnClick onClickItem = {}) {
        SetModel(std::move(model));
        data_ = std::move(data);
        onClickItem_ = std::move(onClickItem);
        Refresh();
    }
    void Refresh() override {
        loopList->Show(static_cast<int>(data_.size()), {this, &BaseSearchScrollviewData::OnGetItemByIndex});
    }
    const Records& Data() const { return data_; }

protected:
    virtual engine::ListCell* OnGetItemByIndex(engine::VirtualList&, int index) {
        const std::shared_ptr<T> record = data_.at(static_cast<std::size_t>(index));
        if (!record) return nullptr;
        engine::Entity& card = TakeCard();
        Item& item = *card.Get<Item>();
        item.tempPos = index + 1;
        item.SetData(record, model_, onClickItem_);
        return card.Get<engine::ListCell>();
    }

    Records data_;
    typename Item::OnClick onClickItem_;
};

// A row of small song cards.
class FY_SongScrollView : public BaseSearchScrollviewData<ConfigSongDataItem> {
    DESCRIBED(FY_SongScrollView)
};

// The songs of the day, with the time that is left.
class FY_SOTDScrollView : public BaseSearchScrollviewData<ConfigSongDataItem> {
public:
    engine::Ref<engine::Label> _sotdTimer;
    engine::Ref<engine::Entity> _clockIconTrans;
    DESCRIBED(FY_SOTDScrollView, _sotdTimer, _clockIconTrans)

private:
    void OnEnabled() override { vibrateClockTime_ = 0; }
    void OnFrame() override;
    float vibrateClockTime_ = 0;
};

// A row of album cards.
class FY_AlbumScrollview : public BaseSearchScrollviewData<ConfigSongPackItem> {
public:
    void OnSeeAllClicked() override;
    DESCRIBED(FY_AlbumScrollview)

private:
    void OnCreated() override;
};

// A row of artists.
class ArtistSearchScrollview : public BaseSearchScrollviewData<ConfigArtistDiscoveryItem> {
    DESCRIBED(ArtistSearchScrollview)
};

// Fades whole panels by their canvas groups.
struct UGUI_Util {
    static constexpr double animTime = 0.35;
    static void ShowAnim(engine::CanvasGroup& group, bool skipAnim);  // activates its object
    static void HideAnim(engine::CanvasGroup& group, bool skipAnim);  // deactivates it at the end
};

// The handle of a list: it shows while the list scrolls and for a second after, then fades.
class ScrollHandle : public engine::Component {
public:
    engine::Ref<engine::ScrollView> view;
    engine::Ref<engine::Image> handle;  // moves from the top of its parent to the bottom
    DESCRIBED(ScrollHandle, view, handle)

private:
    void OnCreated() override;
    void OnScrolled(engine::Vec2);
};

}  // namespace game
