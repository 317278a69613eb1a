#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "game/discovery/DiscoveryCategories.h"

namespace game {

// Shows or hides a card's child "XmasSnow", as remote configuration says.
void DressForSeason(const engine::Entity& card);

// The card of one record in a row or grid.
template <class T>
class BaseSearchItem : public engine::Component {
public:
    using Record = std::shared_ptr<T>;
    using OnClick = engine::Delegate<void(const Record&, const DiscoveryCategory&)>;

    int tempPos = 0;  // the card's place in its row, from 1

    const Record& Data() const { return data_; }
    void SetData(Record data, DiscoveryCategory model, OnClick onClickItem = {}) {
        data_ = std::move(data);
        model_ = std::move(model);
        onClickItem_ = std::move(onClickItem);
        DressForSeason(Owner());
        if (data_) Show();
    }
    virtual void ShowNames() {  // the language has changed
        if (data_) Show();
    }

protected:
    virtual void Show() = 0;
    void ReportClick() const {
        if (!IsSearchCurrent()) {  // what a search has found counts as the search's
            CurrentDiscoveryModel() = model_;
            model_.Enter();
        }
        if (onClickItem_) onClickItem_(Record(data_), DiscoveryCategory(model_));  // copies: it may rebind this card
    }

    Record data_;
    DiscoveryCategory model_;
    OnClick onClickItem_;
};

}  // namespace game
