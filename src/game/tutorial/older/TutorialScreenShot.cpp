/*
 * When it is enabled, a logo fades in, and the end of that fade starts a sequence that brings in
 * two labels and then a group of buttons. The public methods below are the ways on from there:
 * play a song, close this object and tell the listeners, or store a mark in the preferences and go
 * to normal play.
 */
#include "engine/files/Preferences.h"
#include "engine/motion/Sequence.h"
#include "engine/ui/UiTweens.h"
#include "game/app/SceneManager.h"
#include "game/app/boot/TutorialSong.h"
#include "game/player/GamePlayMode.h"
#include "game/player/GlobalService.h"

namespace game {

using namespace engine;

// A greeting over the menu, then the choice to take the tutorial or to skip it.
class TutorialScreenShot : public Component {
public:
    Ref<CanvasGroup> logo, lblHello, lblcotans, groupBtn;
    Event<> onShowMeStartGame;
    float timetmp = 2;  // seconds that each step takes

    void EffectOnBackGroundFinish() const {
        Sequence greeting;
        // With timetmp at 2 the first fade lasts 1.5 seconds and the next two last 2 each, 5.5 in
        // all. A value below 0.5 would make the first duration negative.
        greeting.Append(FadeTo(*lblHello, 1, timetmp - 0.5)).Append(FadeTo(*lblcotans, 1, timetmp));
        greeting.Append(FadeTo(*groupBtn, 1, timetmp)).SetTarget(*this);
    }
    void CloseTutorial() {
        SceneManager::SetMenuState(MainMenuState::HideAll);
        // The object is already inactive when the listeners are called.
        Owner().SetActive(false);
        onShowMeStartGame();
    }
    void PlayFirstSong() const { TutorialSong::AutoplayTutorialSong({}); }
    void CancelTutorial() const {
        ThePreferences().SetInt("tutorial2", 1);
        ThePreferences().Save();
        GlobalService::Instance().SetPlayMode(GAME_PLAY_MODE::NORMAL);
    }
    DESCRIBED(TutorialScreenShot, logo, lblHello, lblcotans, groupBtn, onShowMeStartGame, timetmp,
              EffectOnBackGroundFinish, CloseTutorial, PlayFirstSong, CancelTutorial)

private:
    void OnEnabled() override {
        FadeTo(*logo, 1, 0.5).From(0).OnComplete({this, &TutorialScreenShot::EffectOnBackGroundFinish});
    }
};

}  // namespace game
