#pragma once
#include "engine/base/events/Event.h"
#include "engine/time/Routine.h"
#include "engine/ui/list/ListCell.h"
#include "game/songlists/list/CellData.h"
#include "game/songs/SongTypes.h"

namespace engine {
class Button;
}  // namespace engine

namespace game {

// The view of one row of a ScrollerController. It is pooled, and bound to another row whenever it comes into sight.
class CellView : public engine::ListCell {
public:
    static constexpr float kTweenDuration = 0.15f;  // of opening a row; also the least time between two taps

    engine::Ref<engine::Button> button;     // none: the one on its own object
    engine::Event<float> OnExpandProgress;  // from 0, collapsed, to 1
    engine::Event<> OnSetupCellViewComplete;

    void SetData(CellPtr data, int dataIndex, engine::Delegate<void(int)> initializeTween = {});
    const CellPtr& Data() const { return data_; }
    template <class Row>
    Row* DataAs() const {
        return dynamic_cast<Row*>(data_.get());
    }
    int DataIndex() const { return dataIndex_; }
    IExpandData* ExpandData() const { return DataAs<IExpandData>(); }
    bool IsCellExpand() const { return ExpandData() != nullptr; }
    bool IsExpanding() const { return IsCellExpand() && ExpandData()->IsExpanded; }

    virtual void Refresh() {}  // shows the bound row
    virtual void OnClickButtonCard();
    virtual void Expand();  // or collapses
    virtual void SetUpCellViewComplete() { OnSetupCellViewComplete(); }

    DESCRIBED(CellView, button, OnClickButtonCard)

protected:
    void OnCreated() override;  // a class that has this hook, too, calls it

private:
    engine::Routine Settle();

    CellPtr data_;
    int dataIndex_ = -1;
    engine::Delegate<void(int)> initializeTween_;
};

// A cell of a song list: a card, a banner, a pack or a reward.
class ItemInSongList : public CellView {
public:
    ItemSongType type = ItemSongType::SONG;

    virtual void InitDataForGift(int /*level*/) {}
    virtual void UpdateTheme() {}
    DESCRIBED(ItemInSongList, type)
};

}  // namespace game
