#pragma once
#include "engine/base/events/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "engine/time/Routine.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songlists/commerce/SongSales.h"
#include "game/songlists/older/WrapSongList.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class ItemInSongList;
class ForceTutorialUI;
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
    void RefreshScreenView();  // of the song rows that are seen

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

// The pointer and the words of that tutorial, which lie over the list. Step 0 hides them.
class ForceTutorialUI : public engine::Component {
public:
    engine::Ref<engine::Entity> pontForceClick;
    engine::Ref<engine::Label> lblMessage;

    void SetPosPointTutorial(engine::Vec3 position, int step);
    DESCRIBED(ForceTutorialUI, pontForceClick, lblMessage)
};

}  // namespace game
