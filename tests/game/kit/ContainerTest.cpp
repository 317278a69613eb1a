#include <gtest/gtest.h>

#include "game/kit/container/ContainerBuilder.h"
#include "game/kit/container/Injected.h"

using namespace game;

namespace {

enum class Feature { Race, Quest };
enum class Place { Home, Result };

struct IVoice {
    virtual ~IVoice() = default;
    virtual std::string Say() const = 0;
};
struct Counter {
    Counter() { ++made; }
    static inline int made = 0;
};
struct Singer : IVoice {
    Singer(Counter& c, int p) : counter(c), priority(p) {}
    std::string Say() const override { return "la" + std::to_string(priority); }
    Counter& counter;
    int priority;
};
struct Choir {
    Choir(std::vector<IVoice*> v, Singer* s) : voices(std::move(v)), soloist(s) {}
    std::vector<IVoice*> voices;
    Singer* soloist;
};
struct Hen;
struct Egg {
    explicit Egg(Hen&) {}
};
struct Hen {
    explicit Hen(Egg&) {}
};
struct Starter : IStartable {
    explicit Starter(std::string& d) : diary(d) { diary += "made "; }
    ~Starter() override { diary += "ended "; }
    void Start() override { diary += "started "; }
    std::string& diary;
};

class Stage : public engine::Component, public Injected<Stage> {
public:
    void Construct(Choir& c, Counter* n) { choir = &c, counter = n; }
    void OnCreated() override { hadChoir = choir != nullptr; }
    Choir* choir = nullptr;
    Counter* counter = nullptr;
    bool hadChoir = false;
    DESCRIBED(Stage)
};

}  // namespace

TEST(Container, ConstructorsSayWhatTheyNeed) {
    ContainerBuilder builder;
    builder.Register<Counter>(Lifetime::Singleton);
    builder.Register<Singer>(Lifetime::Transient).As<IVoice>().WithParameter(100);
    builder.Register<Singer>(Lifetime::Transient).As<IVoice>().WithParameter(-100);
    builder.Register<Choir>(Lifetime::Scoped);
    const auto scope = builder.Build();
    Choir& choir = scope->Resolve<Choir>();
    ASSERT_EQ(choir.voices.size(), 2u);
    EXPECT_EQ(choir.voices[0]->Say() + choir.voices[1]->Say(), "la100la-100");
    EXPECT_EQ(choir.soloist, nullptr);  // only known as a voice
    EXPECT_EQ(scope->Resolve<IVoice>().Say(), "la-100");
    EXPECT_NE(&scope->Resolve<IVoice>(), &scope->Resolve<IVoice>());
    EXPECT_EQ(Counter::made, 1);
    EXPECT_THROW(scope->Resolve<Singer>(), NotRegistered);

    const auto below = ContainerBuilder().Build(scope);
    EXPECT_EQ(&below->Resolve<Counter>(), &scope->Resolve<Counter>());
    EXPECT_NE(&below->Resolve<Choir>(), &choir);
}

TEST(Container, KeysCirclesAndEnds) {
    std::string diary;
    {
        ContainerBuilder builder;
        builder.RegisterInstance(diary).Keyed({Feature::Race, Place::Home});
        builder.RegisterInstance(diary);
        builder.Register<Egg>(Lifetime::Singleton);
        builder.Register<Hen>(Lifetime::Singleton);
        builder.RegisterEntryPoint<Starter>();
        builder.RegisterBuildCallback([&](Container&) { diary += "built "; });
        builder.RegisterDisposeCallback([&](Container& c) { c.Resolve<Starter>().diary += "disposing "; });
        const auto scope = builder.Build();
        EXPECT_EQ((scope->TryResolve<std::string>({Feature::Race, Place::Home})), &diary);
        EXPECT_EQ((scope->TryResolve<std::string>({Feature::Quest, Place::Home})), nullptr);
        EXPECT_THROW(scope->Resolve<Hen>(), std::logic_error);
        scope->StartEntryPoints();
        scope->StartEntryPoints();
    }
    EXPECT_EQ(diary, "built made started disposing ended ");
}

TEST(Container, TemplatesAreInjectedBeforeTheirHooks) {
    engine::RegisterType<Stage>();
    ContainerBuilder builder;
    builder.Register<Choir>(Lifetime::Singleton);
    const auto scope = builder.Build();
    engine::Entity& source = engine::TheWorld().CreateDormant("Stage");
    source.Add<Stage>();
    Stage& stage = *scope->Instantiate(source).Get<Stage>();
    EXPECT_TRUE(stage.hadChoir);
    EXPECT_EQ(stage.counter, nullptr);
    engine::PerRunBase::EndRun();
}
