#include <numeric>

#include "../TestRun.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Assets.h"
#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectBox.h"
#include "game/effects/designer/LongNoteHoldCut.h"
#include "game/effects/designer/LongNoteMesh.h"
#include "game/effects/designer/fakes/FakeNote.h"
#include "game/effects/designer/motion/ShowSkipTextForFreeStart.h"
#include "game/effects/designer/motion/SpringEffectManager.h"
#include "game/effects/designer/motion/SpringyObjectEffect.h"
#include "game/effects/designer/motion/TransformOverDuration.h"
#include "game/effects/scenes/CurveMoveAnimation.h"
#include "game/effects/scenes/StarEffectResultController.h"
#include "game/effects/shader/SpriteUIEffectReplica.h"
#include "game/effects/shader/SpriteUIEffectTweener.h"
#include "game/tiles/special/EndLoopBonusControl.h"

using namespace game;
using P = SpriteUIEffectPreset;

namespace {

struct Components : TestRun {
    template <class T>
    static T& OnSprite() {
        engine::Entity& object = engine::Create("Sprite");
        object.Add<engine::SpriteRenderer>().sprite = engine::TheAssets().Load<engine::Sprite>("pictures/marks/star");
        return object.Add<T>();
    }
    static engine::Ref<engine::Material> MaterialOf(const engine::Component& effect) {
        return effect.Owner().Get<engine::SpriteRenderer>()->material;
    }
};

}  // namespace

TEST_F(Components, ASpriteEffectClampsItsValuesAndWritesThemLateInTheFrame) {
    auto& effect = OnSprite<SpriteUIEffect>();
    Frames();
    effect.Set(&P::toneIntensity, 1.7f);
    effect.SetRate(0.25f, CullingMask::GradiationOffset);
    EXPECT_FALSE(effect.IsDirty());

    effect.Set(&P::gradationRotation, -30);
    effect.Set(&P::gradationMode, GradationMode::HorizontalGradient);
    effect.SetRate(0.25f, CullingMask::GradiationOffset);
    EXPECT_FLOAT_EQ(effect.Look().gradationRotation, 330);
    const auto material = MaterialOf(effect);
    EXPECT_TRUE(material->Keywords().empty());
    Frames();
    EXPECT_TRUE(material->IsEnabled("GRADATION_GRADIENT"));
    EXPECT_EQ(material->Vector("_GradationTex_ST"), engine::Vec4(1, 1, -0.25f, 0));
    EXPECT_EQ(material->GetTexture("_GradationTex")->Width(), 256);

    effect.SetEnabled(false);
    EXPECT_FALSE(material);
}

TEST_F(Components, AReplicaFollowsItsTargetUntilItGetsAPreset) {
    auto& effect = OnSprite<SpriteUIEffect>();
    auto& replica = OnSprite<SpriteUIEffectReplica>();
    replica.SetTarget(&effect);
    Frames();
    effect.Set(&P::toneFilter, ToneFilter::Sepia);
    Frames();
    EXPECT_TRUE(MaterialOf(replica)->IsEnabled("TONE_SEPIA"));
    replica.SetPreset(P{});
    Frames();
    effect.Set(&P::toneFilter, ToneFilter::Retro);
    EXPECT_FALSE(replica.IsDirty());
    EXPECT_TRUE(MaterialOf(replica)->Keywords().empty());
}

TEST_F(Components, TheTweenerWrapsItsClockAndPlaysItsDelayOnce) {
    auto& tweener = OnSprite<SpriteUIEffectTweener>();
    tweener.SetDelay(1);
    tweener.SetInterval(0.5f);
    int completions = 0;
    tweener.onComplete += [&] { ++completions; };
    const auto rates = [&](TweenerWrapMode mode) {
        tweener.wrapMode = mode;
        tweener.PlayForward(true);
        std::vector<float> seen;
        for (int i = 0; i < 9; ++i) {
            tweener.UpdateTime(0.5f);
            seen.push_back(tweener.Rate());
        }
        return seen;
    };
    EXPECT_EQ(rates(TweenerWrapMode::Loop), (std::vector<float>{0, 0, 0.5f, 1, 0, 0.5f, 1, 0, 0.5f}));
    EXPECT_EQ(rates(TweenerWrapMode::PingPongLoop), (std::vector<float>{0, 0, 0.5f, 1, 1, 0.5f, 0, 0, 0.5f}));
    EXPECT_EQ(completions, 0);
    EXPECT_EQ(rates(TweenerWrapMode::Once), (std::vector<float>{0, 0, 0.5f, 1, 1, 1, 1, 1, 1}));
    EXPECT_EQ(completions, 1);
}

TEST_F(Components, APulseHoldsItsEndOrGoesBack) {
    auto& pulse = OnSprite<TransformOverDuration>();
    pulse.sizeXOverDuration = engine::Curve::Straight(1, 3);
    pulse.PulseFromTo(0, 0.5f, 0, true);
    Frames(2);
    EXPECT_FLOAT_EQ(pulse.Owner().LocalScale().x, 2);
    pulse.PulseFromTo(0.5f, 1, 0.2f, false);
    Frames(6);
    EXPECT_NEAR(pulse.Owner().LocalScale().x, 2.5f, 0.1f);
    Frames(8);
    EXPECT_FLOAT_EQ(pulse.Owner().LocalScale().x, 2);
    EXPECT_FALSE(pulse.Enabled());
}

TEST_F(Components, APatternPulsesAsFastAndFarAsItIsAskedTo) {
    auto& pulse = OnSprite<TransformOverDuration>();
    pulse.sizeXOverDuration = engine::Curve::Straight(1, 2);
    pulse.timeScaleDuration = 0.1f;
    pulse.loopingPattern = "1";
    pulse.durationMin = pulse.durationMax = 0.4f;
    pulse.StartPulsingWithSpeedAndScaleAmplifier(2, 3);
    Frames(12);  // half of a pulse of 0.2 s, after its slot
    EXPECT_NEAR(pulse.Owner().LocalScale().x, 2.5f, 0.5f);
    Frames(10);
    EXPECT_FLOAT_EQ(pulse.Owner().LocalScale().x, 4);
    pulse.StopPulsing();
    EXPECT_FLOAT_EQ(pulse.Owner().LocalScale().x, 1);
}

TEST_F(Components, ARibbonIsCutWhereItIsHeldAndEndsAtItsTop) {
    const engine::Ref<engine::Entity> note = &engine::Create("Note");
    auto& ribbon = note->Add<LongNoteMesh>();
    auto& hold = note->Add<LongNoteHoldCut>();
    hold.longNoteMesh = &ribbon;
    const engine::Mesh& mesh = *note->Get<engine::MeshRenderer>()->mesh;
    ribbon.UpdatePoints({{2, 4, 0}, {0, 0, 0}, {2, 2, 0}});
    EXPECT_EQ(mesh.vertices.size(), 22u);
    hold.HandleHoldAtY(1);
    EXPECT_EQ(ribbon.GetPoints().front(), engine::Vec3(1, 1, 0));
    hold.HandleHoldAtY(3);
    EXPECT_EQ(mesh.triangles.size(), 30u);
    EXPECT_TRUE(ribbon.Covers({2.1f, 3.5f}));
    EXPECT_FALSE(ribbon.Covers({2.2f, 3.5f}));
    hold.HandleHoldAtY(3.995f);
    EXPECT_FALSE(note);
}

TEST_F(Components, AFakeNoteBurstsByItsDistance) {
    for (const auto& [height, burst] : {std::pair{3.0f, "Perfect"}, {8.0f, "Good"}, {15.0f, "Miss"}}) {
        auto& note = engine::Create("Note").Add<FakeNote>();
        note.button = &engine::Create("Button");
        note.explosionPerfect = {&engine::Create("Perfect", &note.Owner())};
        note.explosionGood = {&engine::Create("Good", &note.Owner())};
        note.explosionMiss = {&engine::Create("Miss", &note.Owner())};
        note.Owner().SetPosition({0, height, 0});
        note.OnNoteClick();
        EXPECT_FALSE(engine::TheWorld().Find("Note"));
        EXPECT_TRUE(engine::TheWorld().Find(burst));
        Frames(62);
        EXPECT_FALSE(engine::TheWorld().Find(burst));
    }
}

TEST_F(Components, EarnedStarsFlyToTheirPlacesAndTheLastCallIsAnswered) {
    auto& flights = engine::Create("Stars").Add<StarEffectResultController>();
    engine::Entity& place = engine::Create("Place");
    place.SetPosition({4, 2, 0});
    for (int i = 0; i < 3; ++i) {
        auto& star = engine::Create("Star").Add<CurveMoveAnimation>();
        star.controlPoint1 = star.controlPoint2 = star.targetPoint = place;
        flights.listStarEffect.emplace_back(&star);
    }
    std::string answered;
    flights.Play(3, [&] { answered += "first"; });
    Frames(3);
    flights.Play(2, [&] { answered += "second"; });
    Frames(40);
    EXPECT_EQ(answered, "second");
    EXPECT_LT(glm::distance(flights.listStarEffect[1]->Owner().Position(), place.Position()), 0.001f);
    EXPECT_EQ(flights.listStarEffect[2]->Owner().Position(), engine::Vec3(0));
}

TEST_F(Components, BonusRowsAddUpAndNeverRepeat) {
    const std::vector<int> rows = EndLoopBonusControl::RowsOf(100);
    EXPECT_EQ(std::accumulate(rows.begin(), rows.end(), 0), 100);
    EXPECT_EQ(std::adjacent_find(rows.begin(), rows.end() - 1), rows.end() - 1);
    EXPECT_LE(std::ranges::max(rows), 4);
}

TEST_F(Components, TheHintOfAFreeStartHidesItself) {
    engine::Entity& hint = engine::Create("Hint");
    hint.Add<ShowSkipTextForFreeStart>();
    Frames();
    EXPECT_FALSE(hint.OwnActive());
}

TEST_F(Components, APressAimsASpringyObjectButDoesNotMoveIt) {
    engine::Entity &canvas = engine::Create("Canvas"), &disc = engine::Create("Disc", &canvas);
    canvas.SetActive(false);
    disc.Add<engine::Image>();
    auto& spring = disc.Add<SpringyObjectEffect>();
    auto& manager = canvas.Add<SpringEffectManager>();
    manager.canvasRectTransform = canvas.Add<engine::RectBox>();
    manager.keysToApplyForce = {static_cast<int>(engine::Key::Left)};
    manager.positionsToApplyForce = {disc};
    canvas.SetActive(true);
    const engine::Vec3 rest = disc.LocalPosition();
    for (int i = 0; i < 5; ++i) {
        manager.TriggerPositionLeft();
        Frames();
    }
    EXPECT_EQ(spring.TargetLocalPosition(), rest + spring.directionAtMaxPress);
    EXPECT_EQ(disc.LocalPosition(), rest);
    Frames(60);
    EXPECT_EQ(spring.TargetLocalPosition(), rest);
    EXPECT_FALSE(spring.Enabled());

    manager.UnregisterSpringyObject(spring);
    manager.AddLocalPositionToForceCenters({0, 0});
    Frames();
    EXPECT_FALSE(spring.Enabled());
    manager.RegisterSpringyObject(spring);
    Frames();
    manager.AddLocalPositionToForceCenters({0, 0});
    Frames();
    EXPECT_TRUE(spring.Enabled());
}
