#pragma once
#include "game/songlists/daily/DailySongChoiceService.h"
#include "game/songlists/list/CellView.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/ui/views/SVView.h"

namespace game {

class ScrollerController;
class SongCover;

// Shows the day's offer as song cards. Opened with a DailySongChoiceContext.
class SongOfTheDayPopup : public SVView {
public:
    engine::Ref<ScrollerController> _scroller;
    std::vector<engine::Ref<SongCover>> _covers;  // the covers of the offered songs, above the title

    void OnSet(const engine::Any& context) override;
    void OnKeyBack() override { OnCloseClicked(); }
    void OnCloseClicked();
    DESCRIBED(SongOfTheDayPopup, _scroller, _covers, OnCloseClicked)

private:
    void OnCreated() override;
    void OnCellBound(CellView& cell);
    void OnPlaySongButtonClicked(const ConfigSongDataItem& song) const;

    DailySongChoiceContext context_;
    int expandedIndex_ = -1;  // the card that is open; kept when the popup closes
};

}  // namespace game
