#pragma once
#include "engine/base/types/Ref.h"
#include "game/kit/container/Construction.h"

namespace game {

// An entry point that does something when its scope starts: with the first frame after the build.
class IStartable {
public:
    virtual ~IStartable() = default;
    virtual void Start() = 0;
};

// What builder.Register<T>() answers, to say more about it.
template <class T>
class Registering {
public:
    explicit Registering(Registration& registration) : registration_(registration) {}

    // The service is found as these types only, unless AsSelf is said, too.
    template <class... Faces>
    Registering& As() {
        (registration_.faces.push_back(FaceOf<Faces>()), ...);
        return *this;
    }
    Registering& AsSelf() { return As<T>(); }
    Registering& Keyed(const Key& key) {
        registration_.key = key;
        return *this;
    }
    // The value for a constructor parameter of exactly this type.
    template <class V>
    Registering& WithParameter(V value) {
        registration_.values.emplace_back(TypeIdOf<V>(), std::make_shared<V>(std::move(value)));
        return *this;
    }

private:
    friend class ContainerBuilder;
    template <class Face>
    static Registration::Face FaceOf() {
        return {TypeIdOf<Face>(), [](void* object) -> void* { return static_cast<Face*>(static_cast<T*>(object)); }};
    }
    Registration& registration_;
};

// Collects what a scope offers, until its container is built.
class ContainerBuilder {
public:
    using Callback = Container::Callback;

    template <class T>
    Registering<T> Register(Lifetime lifetime) {
        return Add<T>(lifetime, [](Container& container, const Registration& self) -> std::shared_ptr<void> {
            return Construct<T>(container, &self);
        });
    }
    // `make` answers a std::shared_ptr<T>.
    template <class T, class Make>
        requires std::is_invocable_r_v<std::shared_ptr<T>, Make&, Container&>
    Registering<T> Register(Lifetime lifetime, Make make) {
        return Add<T>(lifetime, [make = std::move(make)](Container& container, const Registration&) {
            return std::shared_ptr<void>(std::shared_ptr<T>(make(container)));
        });
    }
    // Somebody else's object. An entity, component or asset counts as missing once it is gone.
    template <class T>
    Registering<T> RegisterInstance(T& instance) {
        if constexpr (std::is_base_of_v<engine::Object, T>) {
            return Add<T>(Lifetime::Transient, [instance = engine::Ref<T>(instance)](Container&, const Registration&) {
                return std::shared_ptr<void>(std::shared_ptr<void>(), instance.Get());
            });
        } else {
            return Add<T>(Lifetime::Transient, [&instance](Container&, const Registration&) {
                return std::shared_ptr<void>(std::shared_ptr<void>(), &instance);
            });
        }
    }
    template <class T>
    Registering<T> RegisterInstance(std::shared_ptr<T> instance) {
        return Add<T>(Lifetime::Singleton,
                      [instance = std::move(instance)](Container&, const Registration&) { return instance; });
    }
    // Registers the component by its real class, whatever type the reference has.
    void RegisterComponentByType(engine::Component& component);
    // An instance that also gets what it asks for, right after the build.
    template <class T>
    Registering<T> RegisterComponent(T& component) {
        RegisterBuildCallback([component = engine::Ref<T>(component)](Container& container) {
            if (component) container.Inject(*component);
        });
        return RegisterInstance(component);
    }
    // Made with the scope, not only when somebody asks; started, when it is an IStartable, with the next frame.
    template <class T>
    Registering<T> RegisterEntryPoint(Lifetime lifetime = Lifetime::Singleton) {
        Registering<T> registering = Register<T>(lifetime);
        registering.registration_.isEntryPoint = true;
        if constexpr (std::is_base_of_v<IStartable, T>) {
            registering.registration_.start = [](void* object) { static_cast<T*>(object)->Start(); };
        }
        return registering;
    }

    void RegisterBuildCallback(Callback callback) { built_.push_back(std::move(callback)); }
    void RegisterDisposeCallback(Callback callback) { disposed_.push_back(std::move(callback)); }

    // Runs the build callbacks in the order registered; the dispose callbacks run before the container ends.
    std::shared_ptr<Container> Build(std::shared_ptr<Container> parent = nullptr);

private:
    template <class T, class Make>
    Registering<T> Add(Lifetime lifetime, Make make) {
        Registration& added = *registrations_.emplace_back(std::make_unique<Registration>());
        added.type = TypeIdOf<T>();
        added.self = Registering<T>::template FaceOf<T>();
        added.lifetime = lifetime;
        added.make = std::move(make);
        if constexpr (requires(T& t) { t.Dispose(); }) {
            added.dispose = [](void* object) { static_cast<T*>(object)->Dispose(); };
        }
        return Registering<T>(added);
    }
    Container::Registrations registrations_;
    std::vector<Callback> built_, disposed_;
};

}  // namespace game
