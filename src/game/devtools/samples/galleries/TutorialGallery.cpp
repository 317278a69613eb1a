// The lessons that no screen of the game gives: see samples/gallery-tutorial and tests/play/tutorial-parts.play.
#include "engine/ui/RectBox.h"
#include "game/app/stack/SSController.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/composition/GameService.h"
#include "game/tutorial/older/OnboardingManager.h"
#include "game/tutorial/older/TutorialPopup.h"
#include "game/tutorial/steps/TutorialStep.h"
#include "game/ui/views/MsgTransformPos.h"
#include "game/ui/views/SV_Root.h"

namespace game::samples {

class TutorialGallery : public SSController {
public:
    engine::Ref<engine::RectBox> control;

    void ShowHighlight() const {
        OnboardingManager::Instance().CanShowOnboarding = true;
        OnboardingManager::Instance().Introduce(OnboardingManager::HomeButton::Discover, *control);
    }
    void ShowCopy() const {
        Open("TutorialPopup", TutorialPopupData{control, "Find songs by genre, album or artist."});
    }
    void ShowTab() const {
        MsgTransformPos tabs;
        tabs.ValueString = "5|2|216|0";
        Open("PopupTutorialMainMenu", tabs);
    }
    void ShowQuestion() const { Open("PopupTutorialResultScreen", {}); }
    void ShowFlight() const {
        const TutorialConfiguration tour{"gallery", {{"gallery_flight"}}};
        if (Container* container = GameContainer()) tour.RunTutorialSteps(*container, "", false);
    }
    void ShowIntro() { Start(OpenIntro()); }
    DESCRIBED(TutorialGallery, control, ShowHighlight, ShowCopy, ShowTab, ShowQuestion, ShowFlight, ShowIntro)

private:
    static void Open(std::string view, engine::Any data) {
        SV_Root::Instance().LoadPopupClean(std::move(view), std::move(data), true, 0);
    }
    static engine::Routine OpenIntro() {
        SSSceneManager::Instance()->PopUp("IntroPages");
        co_await engine::Seconds(1);
        MessageBus::Announce({MessageBusType::DoneWelcomeInappSurvey, {}});
    }
};

}  // namespace game::samples
