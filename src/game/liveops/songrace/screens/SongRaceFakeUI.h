/*
 * Declares the race screen, with its widgets, sounds and settings in public fields and the state
 * it carries between callbacks in private ones. The view callbacks lead into routines that depend
 * on that state: playerTrack_ tells that the tracks are filled, and isResultOpened_ that the way
 * to the result has been taken. race_.OpenFrom serves both as the origin of the opening and as the
 * mark of a finished race.
 */
#pragma once
#include "game/liveops/songrace/ISongRaceManager.h"
#include "game/liveops/songrace/SongRaceAnalytics.h"
#include "game/ui/views/SVView.h"

namespace engine {
class Clip;
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace game {

class FakeRaceTrack;
class SongRaceRankRewardChest;
class SongRaceTopRewardStrip;
struct SongRaceRacer;

// The screen of the race. When the race ends, it shows that, too, and leads to the result, however it is left.
class SongRaceFakeUI : public SVView {
public:
    template <class T>
    using Ref = engine::Ref<T>;

    Ref<engine::Button> _infoButton, _mainButton;
    Ref<engine::Label> _mainButtonText, _timerText, _goalProgressText;
    Ref<engine::Clip> _bgMusic, _openSound;
    // Its length sets how many racers there are, and an index in it is a lane.
    std::vector<Ref<FakeRaceTrack>> _fakeRaceTrackArray;  // from the left
    // A rival's Craft is an index into this list.
    std::vector<Ref<engine::Sprite>> _fakeUserSprites;    // rivals' crafts
    Ref<engine::Sprite> _userSprite;
    Ref<SongRaceTopRewardStrip> _topRewardStrip;
    std::vector<Ref<SongRaceRankRewardChest>> _rankRewardChests;
    Ref<engine::ProgressBar> _goalProgressFill;
    Ref<engine::CanvasGroup> _rankCanvasGroup;
    float _delayShowRankAnimation = 1;

    void OnSet(const engine::Any& data) override;
    void OnAfterShow() override;
    void OnClose() override;
    void OnBeforeHide() override;
    void OnKeyBack() override { OnClose(); }
    void OpenResult();  // once; this screen closes behind it
    void ShowTutPopup();
    DESCRIBED(SongRaceFakeUI, _infoButton, _mainButton, _mainButtonText, _timerText, _goalProgressText, _bgMusic,
              _openSound, _fakeRaceTrackArray, _fakeUserSprites, _userSprite, _topRewardStrip, _rankRewardChests,
              _goalProgressFill, _rankCanvasGroup, _delayShowRankAnimation, ShowTutPopup)

private:
    void OnCreated() override;
    void OnDisabled() override;
    // Turns true on an open screen, too, once TransitionToEndFlow has changed OpenFrom.
    bool IsEnd() const { return race_.OpenFrom == SongRacePopupData::kFromEnd; }
    SongRacePopupData DataFor(const char* from) const;

    void ShowPrizes();
    void UpdateFakeRaceTrack();
    void RepositionRewardChests();
    void UpdateGoalProgress();
    void UpdateMainButton();
    void OnMainButtonClick();
    engine::Routine ShowRankAnimation();
    engine::Routine UpdateTimer();
    engine::Routine QueueTutorialPopupAfterDelay();
    engine::Routine PlayMusic();
    void TransitionToEndFlow();
    engine::Routine ShowEnd();
    engine::Routine LeadToResult();

    SongRacePopupData race_;
    SongRaceAnalytics analytics_;
    // Empty until UpdateFakeRaceTrack has run; ShowEnd waits for it.
    Ref<FakeRaceTrack> playerTrack_;
    // While this is false, OnClose after the end opens the result instead of closing.
    bool isResultOpened_ = false;
};

}  // namespace game
