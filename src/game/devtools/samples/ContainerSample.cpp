// How a scene's services are put together: an installer chosen for the scene, factories for moving objects, and a
// container inside another. See the scene samples/Containers.
#include <fmt/format.h>

#include "engine/base/math/Random.h"
#include "engine/input/Input.h"
#include "engine/motion/TweenValue.h"
#include "engine/scene/Scenes.h"
#include "game/kit/container/Injected.h"
#include "game/kit/scopes/SceneContext.h"

namespace game::samples::containers {

// --- services
class ILogger {
public:
    virtual ~ILogger() = default;
    virtual void LogInfo(const std::string& message) = 0;
    virtual void LogError(const std::string& message) = 0;
};
class ExampleLogger : public ILogger {
public:
    void LogInfo(const std::string& message) override {
        engine::Log("<b><color=#00FF00>[ExampleLogger]</color></b> " + message);
    }
    void LogError(const std::string& message) override {
        engine::LogError("<b><color=#FF0000>[ExampleLogger]</color></b> " + message);
    }
};

class IExampleClassService {
public:
    virtual ~IExampleClassService() = default;
    virtual void LogClassServiceName() = 0;
};
template <int from>
class NumberedService : public IExampleClassService {
public:
    explicit NumberedService(ILogger& logger) : logger_(logger) {}
    void LogClassServiceName() override {
        logger_.LogInfo(fmt::format("Example class service name: {} | Number: {}", Name(), number_));
    }
    virtual const char* Name() const = 0;

private:
    ILogger& logger_;
    const int number_ = engine::TheRandom().Int(from, from + 100);
};
class ExampleClassServiceB : public NumberedService<100> {
public:
    explicit ExampleClassServiceB(ILogger& logger) : NumberedService(logger) {}
    const char* Name() const override { return "ExampleClassServiceB"; }
};
class ExampleClassServiceC : public NumberedService<0> {
public:
    explicit ExampleClassServiceC(ILogger& logger) : NumberedService(logger) {}
    const char* Name() const override { return "ExampleClassServiceC"; }
};

class TestLogic {
public:
    TestLogic(IExampleClassService& service, ILogger& logger) : service_(service), logger_(logger) {}
    void Test() {
        logger_.LogInfo("Test injecting into specific class!");
        service_.LogClassServiceName();
    }

private:
    IExampleClassService& service_;
    ILogger& logger_;
};

// --- ways to move
class MoveLogicModel : public engine::Asset {
public:
    float Speed = 1;
    float MoveDuration = 2;
    DESCRIBED(MoveLogicModel, Speed, MoveDuration)
};

class IMoveLogic {
public:
    virtual ~IMoveLogic() = default;
    virtual engine::Tween Move(engine::Entity& target) = 0;  // once to the right
};
class LinearMoveLogic : public IMoveLogic {
public:
    explicit LinearMoveLogic(MoveLogicModel& model) : model_(model) {}
    engine::Tween Move(engine::Entity& target) override {
        const engine::Vec3 right = target.Rotation() * engine::Vec3(1, 0, 0);
        return engine::MoveLocalXTo(target, target.LocalPosition().x + right.x * model_.Speed * model_.MoveDuration,
                                    model_.MoveDuration)
            .SetEase(engine::Ease::Linear);
    }

private:
    MoveLogicModel& model_;
};
class SineWaveMoveLogic : public LinearMoveLogic {
public:
    explicit SineWaveMoveLogic(MoveLogicModel& model) : LinearMoveLogic(model) {}
    engine::Tween Move(engine::Entity& target) override {
        engine::TheTweens().Kill(target);
        engine::MoveLocalYTo(target, target.LocalPosition().y + 2, 0.25)
            .SetEase(engine::Ease::InOutSine)
            .SetLoops(-1, engine::LoopKind::Yoyo);
        return LinearMoveLogic::Move(target);
    }
};

// Moves without end, from where it began.
class MovingObject : public engine::Component {
public:
    std::shared_ptr<IMoveLogic> moveLogic;
    DESCRIBED(MovingObject)

private:
    void OnFirstFrame() override {
        start_ = Owner().LocalPosition();
        Go();
    }
    void Go() {
        if (moveLogic) moveLogic->Move(Owner()).OnComplete({this, &MovingObject::Again});
    }
    void Again() {
        Owner().SetLocalPosition(start_);
        Go();
    }
    engine::Vec3 start_{0};
};

// --- factories: one is told what to make, the other is only a function
enum class MovingObjectType : int { SineWave = 0, Linear = 1 };
DESCRIBED_ENUM(MovingObjectType, SineWave, Linear)

template <class T, class Context>
class IFactory {
public:
    virtual ~IFactory() = default;
    virtual T& Create(Context context) = 0;
};
class MovingObjectFactory : public IFactory<MovingObject, MovingObjectType> {
public:
    MovingObjectFactory(Container& container, MovingObject& source, MoveLogicModel& model, ILogger& logger)
        : container_(container), source_(source), model_(model), logger_(logger) {}
    MovingObject& Create(MovingObjectType type) override {
        MovingObject& made = *container_.Instantiate(source_.Owner()).Get<MovingObject>();
        if (type == MovingObjectType::Linear) made.moveLogic = std::make_shared<LinearMoveLogic>(model_);
        else made.moveLogic = std::make_shared<SineWaveMoveLogic>(model_);
        logger_.LogInfo("MovingObject created using MovingObjectFactory");
        return made;
    }

private:
    Container& container_;
    MovingObject& source_;
    MoveLogicModel& model_;
    ILogger& logger_;
};
struct LambdaFactory {
    std::function<MovingObject&()> Create;
};

class Spawner : public engine::Component {
public:
    int count = 10;
    DESCRIBED(Spawner, count)

protected:
    virtual MovingObject* Create() = 0;
    void OnFirstFrame() override {
        for (int i = 0; i < count; ++i) {
            MovingObject* made = Create();
            if (!made) return;
            made->Owner().SetParent(&Owner());
            made->Owner().SetLocalPosition({0, 2.0f * static_cast<float>(i), 0});
        }
    }
};
class SpawnerWithNormalFactory : public Spawner, public Injected<SpawnerWithNormalFactory> {
public:
    bool randomMoveLogic = false;
    MovingObjectType movingObjectType = MovingObjectType::SineWave;
    void Construct(IFactory<MovingObject, MovingObjectType>* factory) { factory_ = factory; }
    DESCRIBED(SpawnerWithNormalFactory, randomMoveLogic, movingObjectType)

private:
    MovingObject* Create() override {
        const int random = engine::TheRandom().Int(0, 2);
        return factory_ ? &factory_->Create(randomMoveLogic ? MovingObjectType{random} : movingObjectType) : nullptr;
    }
    IFactory<MovingObject, MovingObjectType>* factory_ = nullptr;
};
class SpawnerWithLambdaFactory : public Spawner, public Injected<SpawnerWithLambdaFactory> {
public:
    void Construct(LambdaFactory* factory) { factory_ = factory; }
    DESCRIBED(SpawnerWithLambdaFactory)

private:
    MovingObject* Create() override { return factory_ ? &factory_->Create() : nullptr; }
    LambdaFactory* factory_ = nullptr;
};

// --- components that are given services
class ExampleViewA : public engine::Component, public Injected<ExampleViewA> {
public:
    void Construct(IExampleClassService& service, TestLogic& logic) { service_ = &service, logic_ = &logic; }
    DESCRIBED(ExampleViewA)

private:
    void OnFirstFrame() override {
        service_->LogClassServiceName();
        logic_->Test();
    }
    IExampleClassService* service_ = nullptr;
    TestLogic* logic_ = nullptr;
};
class ExampleViewB : public engine::Component, public Injected<ExampleViewB> {
public:
    void Construct(IExampleClassService& service) { service_ = &service; }
    DESCRIBED(ExampleViewB)

private:
    void OnFirstFrame() override { service_->LogClassServiceName(); }
    IExampleClassService* service_ = nullptr;
};

// It is given another component of its scene, which the scene's GeneralMonoInstaller names.
class ExampleViewC : public engine::Component, public Injected<ExampleViewC> {
public:
    void Construct(ExampleViewB& neighbour) { neighbour_ = neighbour; }
    DESCRIBED(ExampleViewC)

private:
    void OnFirstFrame() override { engine::Log("View C was given " + neighbour_->Owner().name); }
    engine::Ref<ExampleViewB> neighbour_;
};

// --- installers, of which the scene's context takes one
class ExampleInstaller : public ScriptableObjectInstaller {
public:
    engine::Ref<MoveLogicModel> movingObjectModel;
    DESCRIBED(ExampleInstaller, movingObjectModel)

protected:
    void Install(ContainerBuilder& builder) override {
        ScriptableObjectInstaller::Install(builder);
        builder.RegisterInstance(*movingObjectModel);
    }
    template <class Service>
    static void RegisterTestLogic(ContainerBuilder& builder) {
        builder.Register<TestLogic>(Lifetime::Transient, [](Container& container) {
            return std::make_shared<TestLogic>(container.Resolve<Service>(), container.Resolve<ILogger>());
        });
    }
};
class ExampleSOInstallerA : public ExampleInstaller {
public:
    DESCRIBED(ExampleSOInstallerA)

private:
    void Install(ContainerBuilder& builder) override {
        ExampleInstaller::Install(builder);
        builder.Register<ExampleClassServiceC>(Lifetime::Singleton).As<IExampleClassService>();
        builder.Register<SineWaveMoveLogic>(Lifetime::Transient).As<IMoveLogic>();
        builder.Register<ExampleClassServiceB>(Lifetime::Transient);
        RegisterTestLogic<ExampleClassServiceB>(builder);
    }
};
class ExampleSOInstallerB : public ExampleInstaller {
public:
    DESCRIBED(ExampleSOInstallerB)

private:
    void Install(ContainerBuilder& builder) override {
        ExampleInstaller::Install(builder);
        builder.Register<LinearMoveLogic>(Lifetime::Transient).As<IMoveLogic>();
        builder.Register<ExampleClassServiceB>(Lifetime::Transient).As<IExampleClassService>().AsSelf();
        RegisterTestLogic<ExampleClassServiceB>(builder);
    }
};
class ExampleSOInstallerC : public ExampleInstaller {
public:
    engine::Ref<MovingObject> moveObjectPrefab;
    engine::Ref<Spawner> spawnerWithContext, spawnerWithoutContext;
    bool usingFactoryWithContext = true;
    engine::Ref<engine::Entity> DemoRoot;  // of the scene that installs it
    DESCRIBED(ExampleSOInstallerC, moveObjectPrefab, spawnerWithContext, spawnerWithoutContext, usingFactoryWithContext)

private:
    void Install(ContainerBuilder& builder) override {
        ExampleInstaller::Install(builder);
        builder.RegisterInstance(*moveObjectPrefab);
        builder.Register<ExampleClassServiceC>(Lifetime::Singleton).As<IExampleClassService>().AsSelf();
        RegisterTestLogic<ExampleClassServiceC>(builder);
        if (usingFactoryWithContext) {
            builder.Register<MovingObjectFactory>(Lifetime::Singleton).As<IFactory<MovingObject, MovingObjectType>>();
        } else {
            builder.Register<LambdaFactory>(Lifetime::Transient, &MakeLambda);
        }
    }
    static std::shared_ptr<LambdaFactory> MakeLambda(Container& container) {
        engine::Log("Creating MovingObject using lambda factory without context.");
        return std::make_shared<LambdaFactory>(LambdaFactory{[&container]() -> MovingObject& {
            auto& made = *container.Instantiate(container.Resolve<MovingObject>().Owner()).Get<MovingObject>();
            made.moveLogic = std::make_shared<LinearMoveLogic>(container.Resolve<MoveLogicModel>());
            return made;
        }});
    }
    void OnContainerBuilt(Container& container) override {
        engine::Log(usingFactoryWithContext ? "Using factory with context for MovingObject creation."
                                            : "Using factory without context for MovingObject creation.");
        engine::Entity* root = DemoRoot ? DemoRoot->Find("------------- FactoryDemo -------------") : nullptr;
        container.Instantiate((usingFactoryWithContext ? spawnerWithContext : spawnerWithoutContext)->Owner(), root);
    }
};

class ExampleSceneContext : public SceneContext {
public:
    bool randomInstallerSelection = false;
    int installerSelector = 0;
    DESCRIBED(ExampleSceneContext, randomInstallerSelection, installerSelector)

private:
    void InitSceneInstaller() override {
        if (randomInstallerSelection) {
            installerSelector = static_cast<int>(engine::TheRandom().Index(scriptObjectInstallers.size()));
        }
        scriptObjectInstallers = {scriptObjectInstallers.at(static_cast<std::size_t>(installerSelector))};
        SceneContext::InitSceneInstaller();
    }
};
class ExampleSceneLifeTimeScope : public SceneLifetimeScope {
public:
    engine::Ref<engine::Entity> installerCExampleParent;
    DESCRIBED(ExampleSceneLifeTimeScope, installerCExampleParent)

private:
    void Configure(ContainerBuilder& builder) override {
        builder.Register<ExampleLogger>(Lifetime::Singleton).As<ILogger>();
        for (IInstaller* installer : Installers()) {
            if (auto* c = dynamic_cast<ExampleSOInstallerC*>(installer)) c->DemoRoot = installerCExampleParent;
        }
        SceneLifetimeScope::Configure(builder);
    }
    void OnFrame() override {
        if (engine::TheInput().Down(engine::Key::Space)) engine::TheScenes().Load("samples/Containers");
    }
};

// --- a container inside another
struct ParentContainerService {
    void PerformAction() { engine::Log("Run service logic from : ParentContainerService"); }
};
struct ChildContainerService {
    void PerformAction() { engine::Log("Run service logic from: ChildContainerService"); }
};
class ParentContainer : public LifetimeScope {
public:
    DESCRIBED(ParentContainer)

private:
    void Configure(ContainerBuilder& builder) override { builder.Register<ParentContainerService>(Lifetime::Scoped); }
};
class ChildContainerMono : public engine::Component, public Injected<ChildContainerMono> {
public:
    void Construct(ParentContainerService* parent, ChildContainerService* child) { parent_ = parent, child_ = child; }
    DESCRIBED(ChildContainerMono)

private:
    void OnFirstFrame() override {
        parent_ ? parent_->PerformAction() : engine::LogError("Parent service is not injected properly.");
        child_ ? child_->PerformAction() : engine::LogError("Child service is not injected properly.");
    }
    ParentContainerService* parent_ = nullptr;
    ChildContainerService* child_ = nullptr;
};
class ChildContainer : public LifetimeScope {
public:
    engine::Ref<ChildContainerMono> prefab;
    DESCRIBED(ChildContainer, prefab)

private:
    void Configure(ContainerBuilder& builder) override {
        builder.Register<ChildContainerService>(Lifetime::Transient);
        builder.RegisterBuildCallback([this](Container& container) {
            engine::Log("ChildContainer built: " + Owner().name);
            engine::Log(prefab->Owner().name);
            container.Instantiate(prefab->Owner(), &Owner());
        });
    }
};
class ChildContainerSpawner : public engine::Component {
public:
    engine::Ref<ParentContainer> parentContainer;
    engine::Ref<ChildContainer> childContainerPrefab;
    DESCRIBED(ChildContainerSpawner, parentContainer, childContainerPrefab)

private:
    void OnFirstFrame() override {
        if (!parentContainer || !childContainerPrefab) {
            engine::LogError("the parent container or the child's template is not set");
            return;
        }
        const LifetimeScope::ParentOverride inside(*parentContainer);
        engine::Copy(childContainerPrefab->Owner(), &Owner());
    }
};

}  // namespace game::samples::containers
