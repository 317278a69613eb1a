#include "engine/particles/Particles.h"

#include <gtest/gtest.h>

#include "engine/particles/ParticleGraphic.h"
#include "engine/particles/ParticleRenderer.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/time/FrameLoop.h"
#include "engine/ui/Canvas.h"

namespace engine {
namespace {

struct ParticlesTest : testing::Test {
    ~ParticlesTest() override { PerRunBase::EndRun(); }
    static void Run(double seconds, int frames = 1) {
        for (int i = 0; i < frames; ++i) TheFrameLoop().Run(seconds / frames);
    }
    // Quiet until it is told to play.
    static Particles& Make(Entity* parent = nullptr) {
        Entity& e = TheWorld().Create("effect", parent);
        auto& effect = e.Add<Particles>();
        effect.Stop();
        effect.playsAtOnce = false;
        effect.start.speed = 0.0f;
        return effect;
    }
};

TEST_F(ParticlesTest, FlyOutwardsAndInwards) {
    Particles& effect = Make();
    effect.shape = {.kind = EmitterKind::Ring, .radius = 2};
    effect.start.life = 10.0f;
    effect.bursts = {{.at = 0, .count = 3.0f}};
    effect.Play();
    Run(0.001);
    for (const auto& [speed, distance] : {std::pair(1.0f, 3.0f), {-2.0f, 1.0f}, {-2.0f, 0.0f}}) {
        effect.radial = speed;
        Run(1, 10);
        for (const Particle& p : effect.Live()) EXPECT_NEAR(glm::length(p.at), distance, 0.01);
    }
}

TEST_F(ParticlesTest, BringsForthTheSameHoweverLongTheFrames) {
    for (const int frames : {1, 7, 90}) {
        Particles& effect = Make();
        effect.duration = 1;
        effect.loops = true;
        effect.start.life = 10.0f;
        effect.rate = 20.0f;
        effect.bursts = {{.at = 0, .count = 3.0f}, {.at = 0.5f, .count = 2.0f, .times = 3, .every = 0.1f}};
        effect.Play();
        Run(0.001);  // those at the start are there at once
        EXPECT_EQ(effect.Live().size(), 3u);
        Run(1.95, frames);
        EXPECT_EQ(effect.Live().size(), 2 * (3u + 6u) + 39u) << frames << " frames";
        EXPECT_NEAR(effect.Live()[0].age, 1.951, 1e-3);
        effect.limit = 60;
        Run(3, frames);
        EXPECT_EQ(effect.Live().size(), 60u);
    }
}

TEST_F(ParticlesTest, PlayingIsNotBeingAlive) {
    Particles& effect = Make();
    Particles& child = Make(&effect.Owner());
    int ended = 0;
    effect.ended += [&] { ++ended; };
    effect.duration = 0.5f;
    effect.bursts = {{.count = 4.0f}};
    child.bursts = {{.count = 1.0f}};
    child.start.life = 2.0f;
    EXPECT_FALSE(effect.Alive());
    effect.Play();
    Run(0.1, 2);
    effect.Pause();
    Run(5);
    EXPECT_FALSE(effect.Playing());
    EXPECT_EQ(effect.Live().size(), 4u);
    effect.Play();
    Run(0.6);
    EXPECT_FALSE(effect.Playing());
    EXPECT_TRUE(effect.Alive());
    Run(0.6);
    EXPECT_TRUE(effect.Live().empty());
    EXPECT_TRUE(effect.Alive());  // its child still has particles
    EXPECT_EQ(ended, 0);
    Run(1, 3);
    EXPECT_FALSE(effect.Alive());
    EXPECT_EQ(ended, 1);

    effect.loops = child.loops = true;
    effect.Play();
    Run(0.1);
    effect.Stop();
    EXPECT_FALSE(child.Playing());
    EXPECT_TRUE(effect.Alive());
    effect.Clear();
    EXPECT_FALSE(effect.Alive());
    effect.Play();
    Run(0.1);
    effect.Owner().SetActive(false);
    effect.Owner().SetActive(true);
    EXPECT_FALSE(effect.Alive());
}

TEST_F(ParticlesTest, EachArrivesOnceWhereItsAttractorIsThen) {
    Particles& effect = Make();
    Entity& counter = Create("counter");
    effect.start.life = 1.0f;
    effect.start.speed = 5.0f;
    effect.bursts = {{.count = 5.0f}};
    effect.attractors = {{.object = counter}};
    int arrived = 0;
    effect.arrived += [&](Entity& at) {
        EXPECT_EQ(&at, &counter);
        if (++arrived == 2) Destroy(effect.Owner());  // its own end is safe, and the last thing heard of it
    };
    effect.Play();
    Run(0.5, 30);
    counter.SetPosition({30, -4, 0});
    Run(0.498, 30);
    for (const Particle& p : effect.Live()) EXPECT_LT(glm::distance(p.at, Vec2(30, -4)), 1);
    EXPECT_EQ(arrived, 0);
    Run(0.1, 2);
    EXPECT_EQ(arrived, 2);
}

TEST_F(ParticlesTest, FollowsItsObjectOrStaysInTheWorld) {
    Entity& parent = Create("parent");
    parent.SetLocalScale({2, 2, 1});
    Particles &local = Make(&parent), &world = Make(&parent);
    world.space = ParticleSpace::World;
    for (Particles* p : {&local, &world}) {
        p->start.life = 9.0f;
        p->bursts = {{.count = 1.0f}};
        p->Play();
    }
    Run(0.1);
    parent.SetPosition({10, 0, 0});
    const auto place = [](Particles& p) { return p.Owner().Get<ParticleRenderer>()->WorldBounds(); };
    EXPECT_NEAR(place(local).center.x, 10, 1e-4);
    EXPECT_NEAR(place(world).center.x, 0, 1e-4);
    EXPECT_NEAR(place(local).extents.x, 1, 1e-4);
    EXPECT_NEAR(place(world).extents.x, 1, 1e-4);
    local.Live()[0].at = {1, 0};  // seen at once
    EXPECT_NEAR(place(local).center.x, 12, 1e-4);
}

TEST_F(ParticlesTest, ShowsTheCellThatItsDataSays) {
    Particles& effect = Make();
    effect.sheet = {.columns = 4, .rows = 2, .byData = true};
    effect.Emit(1);
    effect.Live()[0].data = {3, 1, 0, 0};
    std::vector<Vertex> corners;
    effect.Fill(corners, Mat4(1), {});
    EXPECT_EQ(corners[0].uv, Vec2(0.75f, 0));  // the lower right one
    EXPECT_EQ(corners[2].uv, Vec2(1, 0.5f));
}

TEST_F(ParticlesTest, OneEffectServesWorldAndCanvas) {
    const auto text = R"({ "Particles": { "bursts": [{ "count": "3..3" }], "blend": "Add",
        "start": { "life": 5, "speed": 0, "size": "2 4", "color": "#FF0000" }, "course": { "size": "0 1@0.5 0" } } })";
    const auto effect = Template::Read(text, "effect");
    ASSERT_TRUE(effect);
    Canvas& canvas = Create("canvas").Add<Canvas>();
    effect->Root().SetLocalPosition({40, 7, 0});
    Entity& onCanvas = Copy(*effect, &canvas.Owner());
    EXPECT_EQ(Vec2(onCanvas.LocalPosition()), Vec2(40, 7));
    Entity& inWorld = Copy(*effect);
    Run(0.1);
    EXPECT_EQ(onCanvas.Get<ParticleRenderer>(), nullptr);
    ASSERT_TRUE(onCanvas.Get<ParticleGraphic>());
    EXPECT_EQ(onCanvas.Get<ParticleGraphic>()->blend, Blend::Add);
    EXPECT_EQ(inWorld.Get<ParticleGraphic>(), nullptr);
    EXPECT_EQ(onCanvas.Get<Particles>()->Live().size(), 3u);
    EXPECT_EQ(inWorld.Get<Particles>()->Live()[0].color, Tint(Color{1, 0, 0}));
    Run(2.5, 9);
    EXPECT_NEAR(inWorld.Get<ParticleRenderer>()->WorldBounds().extents.x, 0.96, 0.01);  // a little after its middle
}

TEST(Amount, ReadsWhatIsWritten) {
    struct {
        const char* text;
        float time, chance, value;
    } const cases[] = {
        {"3", 0.7f, 0.7f, 3},         {"2..4", 0, 0.5f, 3},
        {"-1.5..1.5", 1, 0, -1.5f},   {"0 1@0.2 0", 0.1f, 1, 0.5f},
        {"0 1@0.2 0", 0.6f, 0, 0.5f}, {"0 1 | 0 3", 1, 0.5f, 2},
        {"~ 0 1", 0.5f, 0, 0.5f},     {"5 1", 2, 0, 1},
    };
    for (const auto& c : cases) EXPECT_NEAR(Amount::FromText(c.text).At(c.time, c.chance), c.value, 0.01) << c.text;
    for (const char* bad : {"", "fast", "1 2@", "1@0.5 2@0.2", "1..", "|"}) {
        EXPECT_THROW(Amount::FromText(bad), std::invalid_argument) << bad;
    }
    EXPECT_EQ(Shade::FromText("#FF0000..#0000FF").At(1), Tint(Color{0, 0, 1}));
    EXPECT_EQ(Shade::FromText("#000000 #FFFFFF@0.5 #000000").At(0.5f), Tint(Color{}));
}

}  // namespace
}  // namespace engine
