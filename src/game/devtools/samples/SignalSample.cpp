// How signals travel: a scene's scope and another one inside it, each with a bus of its own. See the scene
// samples/Signals.
#include <fmt/format.h>

#include "engine/base/math/Random.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "game/kit/container/Injected.h"
#include "game/kit/scopes/SceneLifetimeScope.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/kit/signals/SubscriptionBag.h"

namespace game::samples::signals {
namespace {

constexpr const char *kKey1 = "Keyed Signal 1", *kKey2 = "Keyed Signal 2";

}  // namespace

struct ExampleSignal {
    std::string Message;
    int IntValue = 0;
};
struct ExampleSubcontainerSignal {
    std::string Message;
    int IntValue = 0;
};
struct NonSignalBusExampleSignal {
    std::string Message;
};

// --- the inner scope
class ExampleSubContainer : public LifetimeScope, public ISubscriptionHandler {
public:
    void FireSignal() {
        signalBus_->Fire(
            ExampleSubcontainerSignal{"<color=green>Event signal fired from ExampleSubContainer</color>", value_});
    }
    void FireKeyedSignal1() {
        signalBus_->Fire(
            std::string(kKey1),
            ExampleSubcontainerSignal{"<color=#FF00F8>Keyed event signal 1 fired from ExampleSubContainer</color>", 1});
    }
    void FireKeyedSignal2() {
        signalBus_->Fire(
            std::string(kKey2),
            ExampleSubcontainerSignal{"<color=#FF7800>Keyed event signal 2 fired from ExampleSubContainer</color>", 2});
    }
    void SubscribeEvents(SubscriptionBag& bag) override {
        bag.Add(signalBus_->Subscribe<ExampleSubcontainerSignal>({this, &ExampleSubContainer::OnInner}))
            .Add(signalBus_->Subscribe<std::string, ExampleSubcontainerSignal>(kKey1,
                                                                               {this, &ExampleSubContainer::OnKeyed1}))
            .Add(signalBus_->Subscribe<std::string, ExampleSubcontainerSignal>(kKey2,
                                                                               {this, &ExampleSubContainer::OnKeyed2}))
            .Add(signalBus_->Subscribe<ExampleSignal>({this, &ExampleSubContainer::OnOuter}));
    }
    DESCRIBED(ExampleSubContainer, FireSignal, FireKeyedSignal1, FireKeyedSignal2)

private:
    void Configure(ContainerBuilder& builder) override {
        LifetimeScope::Configure(builder);
        RegisterSignalBus(builder);
        DeclareSignal<ExampleSubcontainerSignal>(builder);
        DeclareSignal<std::string, ExampleSubcontainerSignal>(builder);
        builder.RegisterBuildCallback([this](Container& container) {
            signalBus_ = &container.Resolve<SignalBus>();
            HandlerSubscribeEvents(*this);
        });
    }
    void OnInner(const ExampleSubcontainerSignal& s) { Say(s.Message, s.IntValue); }
    void OnOuter(const ExampleSignal& s) { Say(s.Message, s.IntValue); }
    void OnKeyed1(const ExampleSubcontainerSignal& s) { SayKeyed(kKey1, s); }
    void OnKeyed2(const ExampleSubcontainerSignal& s) { SayKeyed(kKey2, s); }
    static void Say(const std::string& message, int value) {
        engine::Log(fmt::format("Received signal: {}, IntValue: {}", message, value));
    }
    static void SayKeyed(const char* key, const ExampleSubcontainerSignal& s) {
        engine::Log(
            fmt::format("Received keyed signal for key '{}', Message: {}, IntValue: {}", key, s.Message, s.IntValue));
    }
    SignalBus* signalBus_ = nullptr;
    const int value_ = engine::TheRandom().Int(0, 100);
};

// --- the scene's scope, which makes the inner one
class ExampleSceneLifeTimeScope : public SceneLifetimeScope {
public:
    engine::Ref<ExampleSubContainer> subContainerPrefab;
    DESCRIBED(ExampleSceneLifeTimeScope, subContainerPrefab)

private:
    void Configure(ContainerBuilder& builder) override {
        SceneLifetimeScope::Configure(builder);
        RegisterSignalBus(builder);
        DeclareSignal<ExampleSignal>(builder);
    }
    void OnBuilt() override {
        SignalBus& bus = GetContainer()->Resolve<SignalBus>();
        bus.Subscribe<ExampleSignal>({this, &ExampleSceneLifeTimeScope::OnExampleSignal});
        // Only the inner scope declares this one: it cannot be heard out here, and the bus says so.
        bus.Subscribe<ExampleSubcontainerSignal>({this, &ExampleSceneLifeTimeScope::OnExampleSubContainerSignal});
        const ParentOverride inside(*this);
        engine::Copy(subContainerPrefab->Owner(), &Owner());
    }
    void OnExampleSignal(const ExampleSignal& s) { Say(s.Message, s.IntValue); }
    void OnExampleSubContainerSignal(const ExampleSubcontainerSignal& s) { Say(s.Message, s.IntValue); }
    static void Say(const std::string& message, int value) {
        engine::Log(fmt::format("Received signal: {}, IntValue: {}", message, value));
    }
};

// --- components of the scene
class ExampleSignalPubscriber : public engine::Component, public Injected<ExampleSignalPubscriber> {
public:
    void Construct(SignalBus& signalBus) { signalBus_ = &signalBus; }
    void FireEvent() { signalBus_->Fire(ExampleSignal{"<color=red>ExampleSignal event fired</color>", value_}); }
    DESCRIBED(ExampleSignalPubscriber, FireEvent)

private:
    void OnFrame() override {
        if (engine::TheInput().Down(engine::Key::A)) FireEvent();
    }
    SignalBus* signalBus_ = nullptr;
    const int value_ = engine::TheRandom().Int(0, 100);
};

class ExampleSignalSubscriber : public engine::Component, public Injected<ExampleSignalSubscriber> {
public:
    void Construct(SignalBus& signalBus) { signalBus_ = &signalBus; }
    DESCRIBED(ExampleSignalSubscriber)

private:
    void OnFirstFrame() override {
        signalBus_->Subscribe<ExampleSignal>({this, &ExampleSignalSubscriber::OnExampleSignalReceived});
        signalBus_->Subscribe<ExampleSubcontainerSignal>(
            {this, &ExampleSignalSubscriber::OnExampleSubContainerSignalReceived});
    }
    void OnDestroyed() override {
        signalBus_->Unsubscribe<ExampleSignal>({this, &ExampleSignalSubscriber::OnExampleSignalReceived});
        signalBus_->Unsubscribe<ExampleSubcontainerSignal>(
            {this, &ExampleSignalSubscriber::OnExampleSubContainerSignalReceived});
    }
    void OnExampleSignalReceived(const ExampleSignal& s) { Say(s.Message, s.IntValue); }
    void OnExampleSubContainerSignalReceived(const ExampleSubcontainerSignal& s) { Say(s.Message, s.IntValue); }
    static void Say(const std::string& message, int value) {
        engine::Log(fmt::format("ExampleSignalSubscriber Received Signal: {}, IntValue: {}", message, value));
    }
    SignalBus* signalBus_ = nullptr;
};

// --- components of the inner scope. A goes on listening until the scope ends, B hears each signal once.
class SubContainerSignalSubscriberA : public engine::Component, public Injected<SubContainerSignalSubscriberA> {
public:
    void Construct(SignalBus& signalBus) { signalBus_ = &signalBus; }
    DESCRIBED(SubContainerSignalSubscriberA)

protected:
    using Self = SubContainerSignalSubscriberA;
    void OnFirstFrame() override {
        signalBus_->Subscribe<ExampleSignal>({this, &Self::OnOuter});
        signalBus_->Subscribe<std::string, ExampleSubcontainerSignal>(kKey1, {this, &Self::OnKeyed1});
        signalBus_->Subscribe<std::string, ExampleSubcontainerSignal>(kKey2, {this, &Self::OnKeyed2});
    }
    virtual bool HearsOnce() const { return false; }
    void OnOuter(const ExampleSignal& s) {
        if (HearsOnce()) signalBus_->Unsubscribe<ExampleSignal>({this, &Self::OnOuter});
        engine::Log(fmt::format("{} received signal: {} with IntValue: {}", GetType().name, s.Message, s.IntValue));
    }
    void OnKeyed1(const ExampleSubcontainerSignal& s) { OnKeyed(kKey1, &Self::OnKeyed1, s); }
    void OnKeyed2(const ExampleSubcontainerSignal& s) { OnKeyed(kKey2, &Self::OnKeyed2, s); }
    void OnKeyed(const char* key, void (Self::*handler)(const ExampleSubcontainerSignal&),
                 const ExampleSubcontainerSignal& s) {
        if (HearsOnce()) signalBus_->Unsubscribe<std::string, ExampleSubcontainerSignal>(key, {this, handler});
        engine::Log(fmt::format("{} received keyed signal for key '{}', Message: {}, IntValue: {}", GetType().name, key,
                                s.Message, s.IntValue));
    }

private:
    SignalBus* signalBus_ = nullptr;
};
class SubContainerSignalSubscriberB : public SubContainerSignalSubscriberA {
public:
    DESCRIBED(SubContainerSignalSubscriberB)

private:
    bool HearsOnce() const override { return true; }
};

// --- a channel without a bus around it
class NonSignalBusExample : public engine::Component {
public:
    DESCRIBED(NonSignalBusExample)

private:
    void OnFirstFrame() override {
        subscription_ = channel_.Subscribe({this, &NonSignalBusExample::OnSignalReceived});
        Publish();
    }
    void OnFrame() override {
        if (engine::TheInput().Down(engine::Key::Space)) Publish();
    }
    void OnDestroyed() override { subscription_.Dispose(); }
    void Publish() { channel_.Publish({"Hello from NonSignalBusExample!"}); }
    void OnSignalReceived(const NonSignalBusExampleSignal& s) { engine::Log("Received signal: " + s.Message); }
    SignalDeclaration<NonSignalBusExampleSignal> channel_;
    Subscription subscription_;
};

}  // namespace game::samples::signals
