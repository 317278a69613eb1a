/*
 * Checks the help that learners get: a line that moves to where their taps land, and a ghost zone
 * that shows where to tap. OpenFor must come first, since it switches the features on, opens the
 * round and looks up the zone. Start then begins the game with a real tap, after which Judge
 * reports hits directly, so that a test can choose their precision, height and number. Play lets
 * the time pass on which both helpers depend.
 */
#include "TileField.h"
#include "engine/host/Journal.h"
#include "engine/motion/animators/Animator.h"
#include "engine/ui/CanvasGroup.h"
#include "game/gameplay/judging/score/StarCrownManager.h"
#include "game/tiles/guideline/GhostZoneGuideline.h"
#include "game/tiles/overlays/MiddleAlignmentLineOverlay.h"
#include "game/tutorial/SkipTutorial.h"

using namespace game;
using enum HitPrecision;

namespace {

struct Guideline : TileField {
    void OpenFor(bool isLearner) {
        // Set before Open, as the round is built for a learner or not from this flag.
        TheSkipTutorial().isSkipped = !isLearner;
        Switch("PerfectLineGuideline",
               "{'enabled': true, 'config': {'enablePerfectLineSnapping': true, "
               "'enableGhostZone': true, 'enableMiddleLineOnShortNotes': true}}");
        Open();
        Prepare({Note(0, 1), Note(50, 1), Note(55, 2)}, 60);
        // Looked up anew for each round; it stays empty when the player is no learner.
        zone = engine::TheWorld().FindAny<GhostZoneGuideline>();
    }
    void Start() {
        Core().StartGame();
        WaitFor(0);
        Tap(OnLine(1));
    }
    // Judgements of taps at a height of the screen, from 0 to 1.
    static void Judge(HitPrecision hit, int times, float height = 0.25f, bool isTick = false) {
        // The listeners take a world position, so the height is converted. The default of 0.25 is
        // where the line stands at first.
        const engine::Vec3 place = Core().cam->ViewportToWorld({0.5f, height, 0});
        for (int i = 0; i < times; ++i) {
            NoteHitPrecisionLogic::OnTileHit_PointerDown()(
                {.Tile = Core().activeTiles[0], .WorldPosition = place, .Hit = hit, .IsHoldTick = isTick});
        }
    }
    static float HeightOf(const engine::Entity& object) { return Core().cam->WorldToViewport(object.Position()).y; }
    static float Line() { return HeightOf(*Core().perfectLine); }
    engine::Ref<GhostZoneGuideline> zone;
};

}  // namespace

TEST_F(Guideline, TheLineComesToWhoKeepsMissingIt) {
    engine::TheJournal().Keep();
    OpenFor(true);
    Start();
    Judge(BAD, 4, 0.3f);
    // One GREAT ends the run of BAD taps, so counting starts again at zero. The four GOOD taps
    // make four, the ticks add nothing, and the next GOOD is the fifth, which moves the line.
    Judge(GREAT, 1, 0.3f);
    Judge(GOOD, 4, 0.3f);
    Judge(GOOD, 4, 0.3f, true);
    EXPECT_NEAR(Line(), 0.25f, 0.001f) << "ticks of a held tile are no taps";
    Judge(GOOD, 1, 0.3f);
    // What belongs to the line moves along at once; no frame has passed since the fifth tap.
    for (const char* follower : {"PerfectLine", "SyncLine", "TapBar", "GhostZone"}) {
        EXPECT_NEAR(HeightOf(*engine::TheWorld().Find(follower)), 0.3f, 0.001f) << follower;
    }
    EXPECT_TRUE(engine::TheJournal().Has("difficulty=Easy accumulated_count=1"));

    Play(9.9);
    Judge(BAD, 5, 0.9f);
    EXPECT_NEAR(Line(), 0.3f, 0.001f) << "it stays for ten seconds";
    Play(0.2);
    // The five taps made at 9.9 seconds were ignored. These come after 10.1 and count, but their
    // height of 0.9 is limited to 0.4.
    Judge(BAD, 5, 0.9f);
    EXPECT_NEAR(Line(), 0.4f, 0.001f) << "and goes no higher";
    EXPECT_TRUE(engine::TheJournal().Has("accumulated_count=2"));
}

TEST_F(Guideline, TheZoneShowsAtTheStartAndAfterPoorTaps) {
    OpenFor(true);
    // The game has not started, so these twenty seconds do not use up the zone's time.
    Play(20);
    EXPECT_EQ(zone->_ghostZoneCanvasGroup->alpha, 1) << "until the play begins";
    EXPECT_TRUE(zone->_darkOverlayAnimator->IsIn("Slide In"));
    Start();
    EXPECT_TRUE(zone->_darkOverlayAnimator->IsIn("Slide Out"));
    Play(12);
    EXPECT_TRUE(zone->IsShowing()) << "however well it was hit";
    Play(1);
    EXPECT_EQ(zone->_ghostZoneCanvasGroup->alpha, 0);

    Judge(GOOD, 4);
    EXPECT_FALSE(zone->IsShowing());
    // GOOD and BAD share one count, so this is the fifth poor tap and brings the zone for seven
    // seconds: it is there at 6.9 and gone at 7.1.
    Judge(BAD, 1);
    Play(6.9);
    EXPECT_TRUE(zone->IsShowing());
    Play(0.2);
    EXPECT_FALSE(zone->IsShowing());
    Judge(BAD, 5);
    EXPECT_TRUE(zone->IsShowing());
    // A good tap hides it at once, well before its time is over.
    Judge(GREAT, 1);
    EXPECT_FALSE(zone->IsShowing());
}

TEST_F(Guideline, TheZoneWaitsForARevivedSongAndGoesWithTheThirdStar) {
    OpenFor(true);
    Start();
    EXPECT_FALSE(zone->_darkOverlayAnimator->IsIn("Slide In")) << "the night does not come after a quick start";
    StarCrownManager::onStarChange()(2, true);
    EXPECT_TRUE(zone->IsShowing());
    StarCrownManager::onStarChange()(3, true);
    EXPECT_FALSE(zone->IsShowing());

    Core().Pause();
    Core().Continue();
    // The ten seconds between Continue and Resume are not counted. The seven seconds begin with
    // the resumed play, and the PERFECT tap does not cut them short as the GREAT did after poor
    // taps.
    Play(10);
    Core().Resume();
    Judge(PERFECT, 1);
    Play(6.9);
    EXPECT_TRUE(zone->IsShowing());
    Play(0.2);
    EXPECT_FALSE(zone->IsShowing());
}

TEST_F(Guideline, IsForLearnersOnly) {
    for (const bool isLearner : {true, false}) {
        OpenFor(isLearner);
        EXPECT_EQ(static_cast<bool>(zone), isLearner);
        EXPECT_EQ(Core().activeTiles[0]->Owner().GetBelow<MiddleAlignmentLineOverlay>() != nullptr, isLearner);
    }
}
