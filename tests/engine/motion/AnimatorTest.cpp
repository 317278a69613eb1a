#include "engine/motion/animators/Animator.h"

#include <gtest/gtest.h>

#include "engine/base/json/Json.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/skeletons/Skeleton.h"
#include "engine/motion/timelines/Timeline.h"
#include "engine/scene/World.h"
#include "engine/time/FrameLoop.h"
#include "engine/ui/Canvas.h"

namespace engine {
namespace {

std::vector<std::string> heard;

class Listener : public Component {
public:
    void Say(std::string word) { heard.push_back(std::move(word)); }
    void Fall() { Destroy(Owner()); }
    void Restart() {
        heard.push_back("restart");
        Owner().Get<Animator>()->PlayFrom("Open", 0);
    }
    DESCRIBED(Listener, Say, Fall, Restart)
};

namespace lights {
class Lamp : public Component {
public:
    float light = 0;
    DESCRIBED(Lamp, light)
};
}  // namespace lights

struct MotionTest : testing::Test {
    MotionTest() {
        TheWorld();
        heard.clear();
        chest = &Create("chest");
        lid = &Create("lid", chest);
        lid->Add<SpriteRenderer>();
        chest->Add<Listener>();
    }
    ~MotionTest() override {
        PerRunBase::EndRun();
        records.clear();
    }
    static void Run(double seconds, int frames = 1) {
        for (int i = 0; i < frames; ++i) TheFrameLoop().Run(seconds / frames);
    }
    template <class T>
    T& Read(const char* json) {
        auto record = std::make_shared<T>();
        const Problems problems = ReadJson(*record, json);
        for (const Problem& p : problems) ADD_FAILURE() << p.place << ": " << p.what;
        records.push_back(record);
        return *record;
    }
    Animator& Animate(const char* json) {
        auto& animator = chest->Add<Animator>();
        animator.SetController(Read<AnimatorController>(json));
        return animator;
    }
    static std::string Heard() {
        std::string all;
        for (const std::string& word : std::exchange(heard, {})) all += word + " ";
        return all;
    }
    Entity *chest, *lid;
    std::vector<std::shared_ptr<void>> records;
};

constexpr const char* kChest = R"json({ "states": [
    { "name": "Idle", "clip": { "seconds": 1, "loops": true, "tracks": [{ "member": "lid:position.x", "curve": "0 4" }],
                                "marks": [{ "at": 1, "call": "Say(end)" }, { "at": 0, "call": "Say(start)" }] },
      "leaving": ["Listener.Say(left)"],
      "ways": [{ "to": "Open", "when": ["Click", "Keys >= 2"] }] },
    { "name": "Open", "clip": { "seconds": 0.5, "marks": [{ "at": 0, "call": "Say(creak)" }, { "at": 1, "call": "Say(open)" }] },
      "ways": [{ "to": "Rest" }] },
    { "name": "Rest", "clip": { "marks": [{ "at": 0, "call": "Say(rest)" }] } } ] })json";

TEST_F(MotionTest, EveryMarkIsCalledOnceAndInOrderHoweverLongTheFrames) {
    for (const int frames : {1, 3, 50}) {
        Animator& animator = Animate(kChest);
        Run(2.5, frames);
        EXPECT_EQ(Heard(), "start end start end start ") << frames << " frames";
        EXPECT_NEAR(lid->LocalPosition().x, 2, 1e-4);
        EXPECT_NEAR(animator.StateTime(), 2.5, 1e-4);
        animator.SetTrigger("Click");
        Run(0.1);
        EXPECT_EQ(Heard(), "");  // a key is missing, the trigger waits
        animator.SetInt("Keys", 2);
        Run(2, frames);
        EXPECT_EQ(Heard(), "left creak open rest ") << frames << " frames";
        EXPECT_EQ(animator.State(), "Rest");
        animator.PlayFrom("Base.Idle", 0);
        Run(0.1);
        EXPECT_TRUE(animator.IsIn("Idle"));  // the trigger is used up
        Heard();
        Destroy(animator);
    }
}

TEST_F(MotionTest, OneStatePassesIntoTheOther) {
    Animator& animator = Animate(R"json({ "states": [
        { "name": "A", "clip": { "tracks": [{ "member": "lid:scale", "curve": "1" }] },
          "ways": [{ "to": "B", "when": ["Go"], "seconds": 1 }] },
        { "name": "B", "speedBy": "Pace", "clip": { "seconds": 4, "tracks": [
            { "member": "lid:scale", "curve": "3" }, { "member": "lid:color.a", "curve": "0" }] } } ],
        "fromAny": [{ "to": "A", "when": ["Back"] }], "values": { "Pace": 2 } })json");
    animator.SetBool("Go", true);
    Run(0.25);
    EXPECT_TRUE(animator.InTransition());
    EXPECT_EQ(animator.State() + animator.NextState(), "AB");
    EXPECT_NEAR(lid->LocalScale().y, 1.5, 1e-4);
    EXPECT_NEAR(lid->Get<SpriteRenderer>()->color.a, 0.75, 1e-4);
    Run(0.25);
    EXPECT_NEAR(lid->Get<SpriteRenderer>()->color.a, 0.5, 1e-4);
    Run(0.75);
    EXPECT_FALSE(animator.InTransition());
    EXPECT_EQ(animator.State(), "B");
    EXPECT_NEAR(lid->LocalScale().y, 3, 1e-4);
    EXPECT_NEAR(animator.StateTime(), 0.625, 1e-4);
    animator.SetBool("Go", false);
    animator.SetTrigger("Back");
    Run(0.1);
    EXPECT_EQ(animator.State(), "A");
}

TEST_F(MotionTest, CallsMayChangeWhateverPlays) {
    Animator& animator = Animate(R"json({ "states": [
        { "name": "Open", "clip": { "marks": [{ "at": 0.5, "call": "Restart" }, { "at": 0.6, "call": "Say(late)" }] } } ] })json");
    Run(5);
    EXPECT_EQ(Heard(), "restart ");
    EXPECT_EQ(animator.StateTime(), 0);
    animator.SetController(Read<AnimatorController>(kChest));
    EXPECT_EQ(animator.State(), "Idle");
    animator.SetController(Read<AnimatorController>(R"json({ "states": [{ "name": "Scrolls", "timeBy": "Scroll",
        "clip": { "tracks": [{ "member": "lid:position.y", "curve": "0 10" }] } }] })json"));
    animator.SetFloat("Scroll", 0.3f);
    Run(9);
    EXPECT_NEAR(lid->LocalPosition().y, 3, 1e-4);
    animator.SetController(Read<AnimatorController>(R"json({ "states": [
        { "name": "Last", "clip": { "marks": [{ "at": 0.2, "call": "Fall" }, { "at": 0.3, "call": "Say(late)" }] } } ] })json"));
    const Ref<Entity> there(*chest);
    Run(1);
    EXPECT_FALSE(there);
    EXPECT_EQ(Heard(), "");
}

TEST_F(MotionTest, TimelinesTellWhenTheyPlayAndStop) {
    auto& timeline = chest->Add<Timeline>();
    timeline.played += [] { heard.push_back("played"); };
    timeline.stopped += [] { heard.push_back("stopped"); };
    timeline.SetAsset(Read<TimelineAsset>(R"json({
        "clips": [{ "at": 1, "object": "lid", "clip": { "seconds": 2, "tracks": [{ "member": "position.x", "curve": "0 8" }],
                    "marks": [{ "at": 1, "call": "..:Say(landed)" }] } }],
        "activations": [{ "object": "lid", "from": 0.5 }],
        "calls": [{ "at": 0, "call": "Say(first)" }, { "at": 3, "call": "Say(last)" }, { "at": 2, "call": "Say(middle)" }] })json"));
    EXPECT_EQ(timeline.Length(), 3);
    timeline.Play();
    EXPECT_FALSE(lid->OwnActive());
    Run(0.4);
    timeline.Pause();
    Run(5);
    timeline.Play();
    Run(1.6);
    EXPECT_TRUE(lid->OwnActive());
    EXPECT_NEAR(lid->LocalPosition().x, 4, 1e-4);
    Run(50);
    EXPECT_EQ(Heard(), "played first played middle last landed stopped ");
    EXPECT_NEAR(lid->LocalPosition().x, 8, 1e-4);
    timeline.Play();
    timeline.SetTime(2.5f);
    EXPECT_NEAR(lid->LocalPosition().x, 6, 1e-4);
    Run(0.1);
    timeline.Stop();
    EXPECT_EQ(timeline.Time(), 0);
    EXPECT_EQ(Heard(), "played stopped ");
}

TEST_F(MotionTest, ClipsMoveComponentsOfInnerNamespaces) {
    auto& lamp = lid->Add<lights::Lamp>();
    Animate(R"json({ "states": [{ "name": "Glow", "clip": { "seconds": 1, "tracks": [
        { "member": "lid:lights::Lamp.light", "curve": "0 8" }] } }] })json");
    Run(0.5);
    Run(0);
    EXPECT_NEAR(lamp.light, 4, 1e-3);
}

TEST_F(MotionTest, SkeletonsPlayClipsOnTheirBones) {
    auto& figure = chest->Add<Skeleton>();
    figure.marked += [](const std::string& mark) { heard.push_back(mark); };
    figure.ended += [](const std::string& clip) { heard.push_back("/" + clip); };
    figure.SetData(Read<SkeletonData>(R"json({
        "bones": [{ "name": "body", "at": [1, 0] }, { "name": "arm", "parent": "body", "at": [0, 2], "angle": 90 }],
        "slots": [{ "name": "hand", "bone": "arm", "at": [1, 0], "color": "#FFFFFF80" }],
        "clips": { "wave": { "seconds": 1, "tracks": [{ "member": "arm:angles.z", "curve": "0 90" }],
                             "marks": [{ "at": 0.5, "call": "Mark(up)" }] },
                   "rest": {} } })json"));
    Entity& hand = *figure.Find("hand");
    EXPECT_NEAR(hand.Position().y, 3, 1e-4);
    figure.color = {1, 0, 0, 1};
    figure.Play("wave");
    figure.Then("rest");
    Run(0.0001);
    EXPECT_NEAR(hand.Position().x, 2, 1e-3);
    EXPECT_EQ(hand.Get<SpriteRenderer>()->color, (Color{1, 0, 0, 128 / 255.0f}));
    Run(1.5);
    EXPECT_EQ(Heard(), "up /wave ");
    EXPECT_EQ(figure.Playing(), "rest");
    EXPECT_NEAR(hand.Position().y, 3, 1e-4);
    figure.Play("wave", true);
    Run(2.2, 4);
    EXPECT_EQ(Heard(), "up /wave up /wave ");

    Entity& copy = Copy(*chest);  // has one figure, and moves its own
    EXPECT_EQ(copy.GetAllBelow<SpriteRenderer>().size(), chest->GetAllBelow<SpriteRenderer>().size());
    copy.Get<Skeleton>()->Play("wave");
    copy.SetActive(false);
    copy.SetActive(true);
    copy.Get<Skeleton>()->Play("wave");
    Run(0.9);
    EXPECT_GT(copy.Get<Skeleton>()->Find("arm")->LocalAngles().z, 80);
    EXPECT_EQ(&copy.Get<Skeleton>()->Find("arm")->Root(), &copy);
}

TEST_F(MotionTest, OnACanvasAHandInFrontMayHangOnAnArmBehind) {
    Entity& canvas = Create("canvas");
    canvas.Add<Canvas>();
    Entity& paper = Create("paper", &canvas);
    auto& figure = paper.Add<Skeleton>();
    figure.SetData(Read<SkeletonData>(R"json({
        "bones": [{ "name": "body", "at": [1, 0] }, { "name": "arm", "parent": "body", "at": [0, 2], "angle": 90 }],
        "slots": [{ "name": "sleeve", "bone": "arm" }, { "name": "belly", "bone": "body" },
                  { "name": "hand", "bone": "arm", "at": [1, 0] }] })json"));
    Run(0.0001);
    Entity &belly = *figure.Find("belly"), &hand = *figure.Find("hand");
    EXPECT_EQ(hand.Parent(), belly.Parent());
    EXPECT_NEAR(hand.Position().x - paper.Position().x, 1, 1e-4);
    EXPECT_NEAR(hand.Position().y - paper.Position().y, 3, 1e-4);
    EXPECT_NEAR(hand.LocalAngles().z, 90, 1e-4);
}

}  // namespace
}  // namespace engine
