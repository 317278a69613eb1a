#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songlists/commerce/SongSales.h"
#include "game/songlists/older/WrapSongList.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

class ForceTutorialUI;
class ItemInSongList;
class SongItemView;

// The older list of one category's songs, or of the favourites. It starts and sells them, and can lead the player to a
// first premium song.
class SongListView : public engine::Component {
public:
    engine::Ref<WrapSongList> itemScrollList;
    int indexCategory = 1;  // 0: the favourites
    engine::Ref<ForceTutorialUI> pointer;

    virtual void UpdateSongsList();
    void OnSongItemClicked(const SongPtr& song);
    void OnTryToBuySong(SongItemView& row);
    void RefreshScreenView();  // refreshes the rows that are on the screen

    std::size_t GetIndexPremiumSong();  // the row of the cheapest one; the player is given what it costs
    void TutorialStep(int step);
    DESCRIBED(SongListView, itemScrollList, indexCategory, pointer, TutorialStep)

protected:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    void Connect();
    void ShowRows(float position);
    static bool IsTutorialDue();
    void StartTutorial();
    virtual void FillRow(ItemInSongList& view, const OlderRow& row);
    virtual bool ShowsFavorites() const { return indexCategory == 0; }

    MessageSubscriptions messages_;

private:
    engine::Routine UpdateSoon();
    engine::Routine PointAtPremiumSong();

    SongStarter starter_;
    bool tutorialmode_ = false;
};

}  // namespace game
