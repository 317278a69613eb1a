#pragma once
#include "game/kit/screens/Scenes.h"
#include "game/kit/signals/Listener.h"

namespace game {

// The checks on first coming home: the end of a forced tutorial, else the question for a rating after a result, the
// in-game messages that are due and, once all is quiet, the popups that wait for that.
class PopupSessionController : public Listener {
public:
    static constexpr const char *SPECIAL_GIFT_START = "SPECIAL_GIFT_START", *SPECIAL_GIFT = "SPECIAL_GIFT_CACHE";
    static bool& firstOpenSongList();  // home has been open for a second in this run
    static constexpr bool isShowPopupSuggestOnlineMode = false;
    bool popupShowed = false;  // a gift waits for its turn

    void Init() { ContinueProgressScene(); }
    void ContinueProgressScene();  // once in its life
    static void CheckShowRatePopup(Scenes beforeScene);
    void CheckSpecialGift();  // after a result, once a day
    static bool HasInternet();
    static bool CheckShowRewardTutorialSong() { return false; }
    DESCRIBED(PopupSessionController, Init, CheckSpecialGift)

private:
    void OnEnabled() override;
    engine::Routine CheckAndShowPopupWithFlow();
    engine::Routine ShowWaitingPopups();
    bool hasStarted_ = false;
};

}  // namespace game
