#pragma once
#include "engine/scene/Entity.h"
#include "engine/ui/list/ListCell.h"
#include "engine/ui/list/VirtualList.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/discovery/rows/BaseSearchItem.h"
#include "game/discovery/rows/BaseSearchScrollview.h"

namespace game {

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
        ShowSlideIcon();
    }
    const Records& Data() const { return data_; }

protected:
    void ShowNames() override {
        for (engine::ListCell* cell : loopList->Shown()) cell->Owner().Get<Item>()->ShowNames();
    }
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

}  // namespace game
