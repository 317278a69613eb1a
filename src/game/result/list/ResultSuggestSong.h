#pragma once
#include "engine/input/Pointer.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/result/list/ResultSongList.h"
#include "game/songlists/list/ScrollerController.h"

namespace engine {
class Image;
}

namespace game {

class SignalBus;
struct OnClickSongCardSignal;
struct SongUnlockSignal;

// The looks of the result's Next button.
enum class NextButtonVS : int {
    NormalNext = 0,
    NormalNextAds = 1,  // a video unlocks the song first
    QuickPlayNext = 2,
    QuickPlayNextAds = 3,
    WeeklyChallengeReplayAds = 4,
    WeeklyChallengeReplay = 5,
    PlayNextWeeklyChallenge = 6,
};

// The list of next songs below a result. Its first song, or the card that the player has opened, is what the Next
// button plays. It stands on the object of its scroller, whose drags it hears.
class ResultSuggestSong : public engine::Component,
                          public IResultSongContainer,
                          public engine::IDrag,
                          public engine::IEndDrag,
                          public Injected<ResultSuggestSong> {
public:
    engine::Ref<ScrollerController> songListScrollerController;
    engine::OrderedMap<TypeCell, CellItemInfo> ownCells;  // kinds of rows that other lists do not have
    engine::Ref<engine::Entity> imgWaiting;
    engine::Ref<engine::Image> scrollHandler;
    engine::Ref<engine::RectBox> _topGroupRect;  // what lies over the top of the list; the songs begin below it
    engine::Ref<engine::RectBox> headerPrefab, _eventProgressContainer;
    float HeaderSizeY = 0;

    void Construct(Container& resolver, SignalBus& signalBus, IResultSongListController* controller);
    void StartInit();  // builds the list, unless that was done or has begun
    void InitList();   // builds it anew
    bool IsInit() const { return isInit_; }
    static bool IsSupportLongScroll();

    const SongPtr& GetFirstSongSuggestion() const { return firstSong_; }  // null when there is none
    const SongPtr& GetFirstSongInList() const { return firstSong_; }
    std::pair<SongPtr, GAME_PLAY_MODE> GetFirstSongWithPlayMode() const;
    SongPtr GetSongById(int id) const;  // a song of the list, or one of its harder versions
    const CellList& Rows() const { return rows_; }

    engine::RectBox* EventProgressContainer() const override { return _eventProgressContainer.Get(); }
    engine::RectBox* HeaderPrefab() const override { return headerPrefab.Get(); }
    DESCRIBED(ResultSuggestSong, songListScrollerController, ownCells, imgWaiting, scrollHandler, _topGroupRect,
              headerPrefab, _eventProgressContainer)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    // --- which songs: ResultSuggestSong.cpp
    engine::Routine CollectListSongSuggestion();
    void ChooseSongs();
    engine::Routine FetchSongList();
    CellList SuggestedRows();
    void SetupFirstSong(SongPtr song);
    SongPtr GetFirstSongInSuggestList() const;
    engine::Routine FollowNetwork();
    bool CanBeNext(const SongPtr& song) const;
    void OnClickSongCard(const OnClickSongCardSignal& signal);
    void OnSongUnlock(const SongUnlockSignal& signal);
    void OnSongWon(const Message& message);

    // --- how they are shown: ResultSuggestSongView.cpp
    void InitSongRaceBanner();
    void AddTutorialCell();
    void RefreshSongData();
    void FitHeader();
    void OnLateFrame() override;
    void Insert(std::size_t index, CellPtr row);
    void OnCellBound(CellView& cell) const;
    engine::Routine AutoExpand();
    void OnScrollToSongCard(const ScrollToSongCardAnimSignal& signal);
    void OnDrag(const engine::PointerEvent& event) override;
    void OnEndDrag(const engine::PointerEvent& event) override;
    void ScrollRect_OnValueChange(engine::Vec2 position) const;

    Container* resolver_ = nullptr;
    SignalBus* signalBus_ = nullptr;
    IResultSongListController* controller_ = nullptr;
    SubscriptionBag signals_;
    MessageSubscriptions messages_;
    CellList rows_;
    SongPtr firstSong_;
    engine::Started build_;
    std::optional<bool> isDragUp_;
    bool isInit_ = false, pendingLoadMore_ = false;
    bool isListOfHome_ = false;   // the songs are those of a tab on home, so the next one follows from InPlayOrder
    bool isListOfScope_ = false;  // the songs come from controller_, and are played in its mode
};

}  // namespace game
