// The pieces of the older play scene: its backgrounds, and what it shows at each tap.
#include "../TestRun.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "game/kit/bus/MessageBus.h"
#include "game/legacy/play/tiles/NoteSimpleSyncOp3.h"
#include "game/player/GlobalService.h"
#include "game/tiles/older/ActionPhaseThemes.h"
#include "game/tiles/older/CallOuts.h"
#include "game/tiles/older/ChooseTiles.h"
#include "game/tiles/older/EffectTouchPopularController.h"
#include "game/tiles/older/NoteDie.h"

using namespace game;

namespace {

// The constructor readies the message bus before a test opens a background, because Earn reaches a
// background only through the bus.
struct OlderPlay : TestRun {
    OlderPlay() { MessageBus::Instance().Initialize(); }
    static ActionPhaseBGMainGameController& Open(const std::string& theme) {
        const auto source = engine::TheAssets().Load<engine::Template>("ThemesActionPhase/" + theme);
        return *engine::Copy(*source).GetBelow<ActionPhaseBGMainGameController>();
    }
    void Earn(int star) {
        // The star count travels as the data of the message. Two frames run before the caller
        // looks, so that the background has had time to react.
        MessageBus::Announce({MessageBusType::ActionPhaseBG, star});
        Frames(2);
    }
    template <class T>
    static engine::Ref<T> Make(const char* name = "Object") {
        // The component sits on a new entity without a template, so a test must fill in by hand
        // the parts it needs, as the one for NoteDie does.
        return engine::Create(name).Add<T>();
    }
};

}  // namespace

TEST_F(OlderPlay, EachBackgroundGrowsWithStarsAndCrowns) {
    const struct {
        const char *theme, *object;
        // The lowest count at which the object shows. StarFly with 4 must be off for 1, 2 and 3
        // and on for 4, 5 and 6, so an object that has appeared must not vanish at a higher count.
        int from;
    } cases[] = {{"DEFAULT", "Bubbles", 1}, {"DEFAULT", "StarFly", 4},   {"BLUESKY", "Birds", 1},
                 {"BLUESKY", "Foam", 3},    {"VALLEY", "Leaves", 1},     {"VALLEY", "Birds", 3},
                 {"SUMMER", "Birds", 2},    {"ROCKCONCERT", "Waves", 1}, {"WORLDCUP", "Foam", 2}};
    for (const auto& [theme, object, from] : cases) {
        SCOPED_TRACE(std::string(theme) + " " + object);
        engine::Entity& background = Open(theme).Owner();
        for (int star = 1; star <= 6; ++star) {
            Earn(star);
            EXPECT_EQ(background.Find(object)->OwnActive(), star >= from) << star;
        }
        engine::Destroy(background);
    }
}

TEST_F(OlderPlay, ABlurredBackgroundTakesTheOthersPlaceOnce) {
    for (const char* theme : {"SUMMER", "POPULAR_2"}) {
        SCOPED_TRACE(theme);
        ActionPhaseBGMainGameController& background = Open(theme);
        int completed = 0;
        background.EffectShowBlurBG([&] { ++completed; });
        Frames(60);
        // The change takes more than 60 and at most 120 frames, and its callback must come once,
        // not in each frame after the end.
        EXPECT_EQ(completed, 0);
        Frames(60);
        EXPECT_EQ(completed, 1);
        EXPECT_FALSE(background.bgMain->OwnActive());
        EXPECT_EQ(background.Owner().Find("Blur")->Get<engine::SpriteRenderer>()->color.a, 1);
        engine::Destroy(background.Owner());
    }
}

TEST_F(OlderPlay, ALightStaysWithEachHeldNoteAsLongAsThereAreSome) {
    engine::Entity& camera = engine::Create("Camera");
    camera.tag = "MainCamera";
    camera.Add<engine::Camera>();
    ActionPhaseBGMainGameController& background = Open("BLUESKY");
    const auto& lights = background.effectTouch->getListMulti();
    const auto lit = [&] { return std::pair(lights[0]->OwnActive(), lights[1]->OwnActive()); };
    background.OnChangeCameraSpeed(2550);
    EXPECT_EQ(background.effectTouch->AddYNoMulti, 415);
    // Three notes are touched but only two lights are looked at: tiles 7 and 8 take them and 9
    // goes without. Lights belong to tile numbers, so the end of 9 must not put out a light of
    // another tile, and the end of 7 darkens the first alone.
    for (const int tile : {7, 8, 9}) background.NoteTouched(engine::Vec3(0.5f), tile, true);
    EXPECT_EQ(lit(), std::pair(true, true));
    background.NoteEnded(9);  // it found none
    EXPECT_EQ(lit(), std::pair(true, true));
    background.NoteEnded(7);
    EXPECT_EQ(lit(), std::pair(false, true));
}

TEST_F(OlderPlay, ATapIsJudgedByItsDistancesAndCallOutsTakeTurns) {
    const auto note = Make<NoteSimpleSyncOp3>();
    // In the first three cases the press lies 100 below the line, yet the judgement falls from 3
    // to 1 as the line moves from 480 to 690, so the gap between the two does not decide alone. In
    // the last case the press is 400 above the line, which gives 1.
    const struct {
        float line, press;
        int judgement;
    } cases[] = {{480, 380, 3}, {540, 440, 2}, {690, 590, 1}, {240, 640, 1}};
    for (const auto& [line, press, judgement] : cases) {
        EXPECT_EQ(note->GetModePerfect({0, line, 0}, {0, press, 0}), judgement) << line;
    }

    const auto control = Make<PerfectControl>();
    std::vector<int> told;
    control->onShowStatus += [&](int status) { told.push_back(status); };
    control->ShowStatus(2);
    control->Owner().SetActive(false);
    control->ShowStatus(3);
    control->Owner().SetActive(true);
    control->ShowStatus(1);
    EXPECT_EQ(told, std::vector{2});  // once it was asked in vain it stays silent
}

TEST_F(OlderPlay, TheMarkOfAMissIsAsHighAsItsNote) {
    const auto mark = Make<NoteDie>();
    const auto piece = [&](const char* name) {
        // Each piece is a child of the mark, so the local scales and positions checked below are
        // relative to the mark.
        return engine::Ref(engine::Create(name, &mark->Owner()).Add<engine::SpriteRenderer>());
    };
    mark->sprite = piece("Whole");
    mark->layoutTiles = {piece("Foot"), piece("Middle"), piece("Head")};
    mark->UIcurrent = &engine::Create("Current", &mark->Owner());
    mark->UIthemes = &engine::Create("Themes", &mark->Owner());
    // The theme is global state that Setup reads, so it has to be set before each call. DEFAULT
    // shows the single sprite and UIcurrent, VALLEY the three layout pieces and UIthemes.
    GlobalService::Instance().actionPhaseThemes = "DEFAULT";
    mark->Setup(960);
    EXPECT_EQ(mark->sprite->Owner().LocalScale().y, 198);
    EXPECT_TRUE(mark->UIcurrent->OwnActive());
    GlobalService::Instance().actionPhaseThemes = "VALLEY";
    mark->Setup(480);
    // Height follows the length given to Setup: 960 gave the whole sprite 198, and half of that,
    // 480, gives the middle piece 99.
    EXPECT_EQ(mark->layoutTiles[1]->Owner().LocalScale().y, 99);
    EXPECT_NEAR(mark->layoutTiles[2]->Owner().LocalPosition().y, 386.02f, 0.01f);
    EXPECT_TRUE(mark->UIthemes->OwnActive());
    EXPECT_EQ(ChooseTiles::PictureOf("VALLEY"), 2u);
    EXPECT_EQ(ChooseTiles::PictureOf("AURORA"), 0u);
}
