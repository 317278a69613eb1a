#include "../TestRun.h"
#include "engine/base/AtLoad.h"
#include "game/kit/singletons/SceneSingleton.h"

using namespace game;

namespace {

class OfScene : public SingletonMono<OfScene> {
    DESCRIBED(OfScene)
};
class OfRun : public SingletonMonoDontDestroy<OfRun> {
    DESCRIBED(OfRun)
};
class Service : public MonoSingleton<Service> {
    DESCRIBED(Service)
};
AT_LOAD(engine::RegisterType<OfScene>() && engine::RegisterType<OfRun>() && engine::RegisterType<Service>());

struct Singletons : TestRun {
    static void ChangeScene() {
        engine::World& world = engine::TheWorld();
        engine::Scene& old = world.ActiveScene();
        world.SetActiveScene(world.AddScene("next"));
        world.RemoveScene(old);
    }
};

}  // namespace

TEST_F(Singletons, AreMadeWithTheirOwnNamesAndLives) {
    EXPECT_EQ(OfScene::GetInstance(false), nullptr);
    EXPECT_EQ(OfScene::Instance().Owner().name, "[@OfScene]");
    EXPECT_EQ(OfRun::Instance().Owner().name, "[@OfRun]");
    EXPECT_EQ(Service::Instance().Owner().name, "Service");
    ChangeScene();
    EXPECT_FALSE(OfScene::IsInstanceValid());
    EXPECT_TRUE(OfRun::IsInstanceValid() && Service::IsInstanceValid());
    EXPECT_NE(OfScene::GetInstance(true), nullptr);
}

TEST_F(Singletons, OneThatIsFoundEndsWithItsScene) {
    const Service& first = engine::Create("hall").Add<Service>();
    Service& second = engine::Create("yard").Add<Service>();
    EXPECT_EQ(&Service::Instance(), &first);
    engine::Destroy(second);
    EXPECT_EQ(Service::GetInstance(false), &first);
    ChangeScene();
    EXPECT_FALSE(Service::IsInstanceValid());
    EXPECT_EQ(Service::Instance().Owner().name, "Service");
}
