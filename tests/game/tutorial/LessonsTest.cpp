/*
 * Checks the guided tour of controls and the record of which lessons a player has had. The tour's
 * fixture builds steps on a screen of its own and fires them as one signal on its own bus. The
 * step system then runs them in order with touches locked, and reports each finished step by a
 * signal whose ID is collected. The remaining tests ask which lessons a list of notes calls for,
 * what is remembered of saved lessons, and what a skipped tutorial leaves behind.
 */
#include "../player/PlayerRun.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "game/app/SceneManager.h"
#include "game/kit/locks/EventSystemController.h"
#include "game/kit/signals/SignalBus.h"
#include "game/session/tutorials/UITutorialStepTargetBinding.h"
#include "game/tutorial/mechanics/AdvanceTutorial.h"
#include "game/tutorial/steps/TutorialStepSystem.h"

using namespace game;
using namespace engine;

namespace {

struct Tour : PlayerRun {
    Tour() {
        // Both signals are declared before anything subscribes to them or the system is given the
        // bus.
        bus.DeclareSignal<RunTutorialStepSignal>();
        bus.DeclareSignal<TutorialStepFinishedSignal>();
        bus.Subscribe<TutorialStepFinishedSignal>([this](const auto& step) { finished.push_back(step.StepID); });
        screen.Add<Canvas>();
        system.Construct(bus);
    }
    ~Tour() override { Destroy(system.Owner()); }  // before the bus
    UITutorialStep& Step(const std::string& id, float delay = 0) {
        Entity& control = Create(id);
        control.SetParent(&screen, Pose::KeepLocal);
        auto& step = control.Add<UITutorialStep>();
        step.Config.stepID = id;
        step.target = &RectBox::On(control);
        step.Delay = delay;
        return step;
    }
    static bool IsLocked() { return EventSystemController::Instance().IsLocked(); }

    SignalBus bus;
    std::vector<std::string> finished;
    Entity& screen = Create("Screen");
    TutorialStepSystem& system =
        *Copy(*TheAssets().Load<Template>("templates/tutorials/Tour"), nullptr).Get<TutorialStepSystem>();
};

TEST_F(Tour, AControlIsAfterwardsAsItWas) {
    UITutorialStep &hidden = Step("hidden"), &flying = Step("flying");
    hidden.Owner().SetActive(false);
    flying.StepType = TutorialStepType::MoveToPoint;
    // The goal is made like a step but is not in the fired list, so it serves only as a place to
    // fly to and its ID is never among the finished ones.
    flying.flyTo = &Step("goal").Owner().Add<UITutorialStepTargetBinding>();
    flying.flyTo->targetRect = RectBox::Of(flying.flyTo->Owner());
    flying.flyTo->targetRect->SetAnchoredPosition({300, 400});
    bus.Fire(RunTutorialStepSignal{"tour", {&hidden, &flying}});
    Frames(2);
    EXPECT_TRUE(hidden.Owner().Active());
    // The click ends the first step, and the flight of the second begins without another signal.
    system.OnBackgroundButtonClicked();
    Frames(50);
    EXPECT_TRUE(IsLocked());
    // After 50 frames the control is past 100 on its way to 400 and touches are still locked. The
    // 20 frames that follow are enough to finish the step.
    EXPECT_GT(flying.target->AnchoredPosition().y, 100);
    Frames(20);
    EXPECT_EQ(finished, (std::vector<std::string>{"hidden", "flying"}));
    // The tour must leave no trace: the hidden control is off again, touches are free, and the
    // flown one has no canvas left and is back at its old position and scale.
    EXPECT_FALSE(hidden.Owner().Active() || IsLocked() || system.IsRunning() || flying.Owner().Get<Canvas>());
    EXPECT_EQ(flying.target->AnchoredPosition(), Vec2(0));
    EXPECT_EQ(flying.Owner().LocalScale(), Vec3(1));
}

TEST_F(Tour, AnotherScreenDuringADelayLeavesTouchesFree) {
    // Held as a Ref so that the last check can ask whether the step still exists after the change
    // of screen.
    const Ref<UITutorialStep> step = &Step("late", 0.5f);
    bus.Fire(RunTutorialStepSignal{"tour", {step}});
    Frames(2);
    EXPECT_TRUE(IsLocked());
    SceneManager::OpenScene(Scenes::ResultUI);
    // Long enough for the delay of half a second to run out. The step must not start then, and it
    // must not be reported as finished.
    Frames(60);
    EXPECT_FALSE(IsLocked() || system.IsRunning());
    EXPECT_TRUE(step && finished.empty());
}

using Lessons = PlayerRun;

TEST_F(Lessons, ComeInTheOrderOfTheirRulesAndOneSlideTeachesAll) {
    NoteList notes;
    for (const auto type : {NoteDataType::Big_Tile, NoteDataType::Dual_Single_Flick, NoteDataType::Single_Flick,
                            NoteDataType::Dual_Slide})
        notes.emplace_back(std::make_shared<NoteData>())->type = type;
    // The order is not that of the notes: the big tile comes first in the list, but its lesson
    // comes second. Both kinds of flick share one lesson, and the dual slide adds none.
    EXPECT_EQ(AdvanceTutorialService::MechanicsOf(notes),
              (Mechanics{MusicTut::FlickTile_Tutorial, MusicTut::BigTile_Tutorial}));

    AdvanceTutorialService::SaveTutorialStatesImmediately({MusicTut::WavyTile_Tutorial, MusicTut::BigTile_Tutorial});
    EXPECT_EQ(ThePreferences().Int("music_tut"), 4);
    // Only the wavy and the big tile were saved, yet the slide counts as met too, while the flick
    // does not.
    EXPECT_TRUE(AdvanceTutorialConfig::HasEncounteredTutorial(MusicTut::SlideTile_Tutorial));
    EXPECT_FALSE(AdvanceTutorialConfig::HasEncounteredTutorial(MusicTut::FlickTile_Tutorial));
}

TEST_F(Lessons, ASkipUnlocksWhatThereIs) {
    Catalogue(2);
    TheSkipTutorial().SkipTutNoMainMenu();
    EXPECT_TRUE(Service().IsTutorialDone());
    EXPECT_FALSE(GlobalService::IsNewUser());
    // The catalogue holds two songs, and after the skip the player has both.
    EXPECT_EQ(Player().PlayerSongCount(), 2);
}

}  // namespace
