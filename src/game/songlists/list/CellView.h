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
    // Seconds in which a row opens; a second tap within that time is ignored.
    static constexpr float kTweenDuration = 0.15f;

    engine::Ref<engine::Button> button;     // when it is not set, the button of the same object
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

    virtual void Refresh() {}  // called when the cell is bound to another row, which it has to show
    virtual void OnClickButtonCard();
    virtual void Expand();  // opens the row, or closes it when it is open
    virtual void SetUpCellViewComplete() { OnSetupCellViewComplete(); }

    DESCRIBED(CellView, button, OnClickButtonCard)

protected:
    void OnCreated() override;  // overrides must call the base class
    static bool IsRowMoving();  // in any list, since a tap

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
