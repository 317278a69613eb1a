#pragma once
#include "game/kit/container/TypeId.h"

namespace engine {
class Component;
class Entity;
}  // namespace engine

namespace game {

class Container;

// How long what a container makes is shared.
enum class Lifetime : std::uint8_t {
    Singleton,  // one object, for the scope that registers it and all below
    Scoped,     // one in each scope that asks
    Transient,  // a new one each time
};

struct NotRegistered : std::runtime_error {
    explicit NotRegistered(TypeId type);
};

// What was said about one service while a scope was set up.
struct Registration {
    struct Face {
        TypeId type;
        void* (*cast)(void* object);
    };
    TypeId type;  // what it is
    Face self{};
    std::vector<Face> faces;  // what it is found as; itself when empty
    Key key;
    Lifetime lifetime = Lifetime::Singleton;
    bool isEntryPoint = false;
    void (*start)(void* object) = nullptr;
    void (*dispose)(void* object) = nullptr;
    std::vector<std::pair<TypeId, std::shared_ptr<void>>> values;  // for its constructor
    // Without an owner the object is somebody else's; null when it is gone.
    std::function<std::shared_ptr<void>(Container&, const Registration&)> make;
};

// Hands out services by type. What it made ends with it, latest first: those that have a method Dispose are told when
// the scope ends, and live on until nobody can ask for them any more.
class Container {
public:
    using Callback = std::function<void(Container&)>;

    using Registrations = std::vector<std::unique_ptr<Registration>>;

    Container(std::shared_ptr<Container> parent, Registrations registrations, std::vector<Callback> disposed);
    ~Container();
    Container(const Container&) = delete;
    Container& operator=(const Container&) = delete;

    // When several are registered, the last one of the nearest scope wins.
    template <class T>
    T& Resolve(const Key& key = {}) {
        void* found = Find(TypeIdOf<T>(), key);
        if (!found) throw NotRegistered(TypeIdOf<T>());
        return *static_cast<T*>(found);
    }
    template <class T>
    T* TryResolve(const Key& key = {}) {
        return static_cast<T*>(Find(TypeIdOf<T>(), key));
    }
    // All services of a type in the order registered, those of enclosing scopes last.
    template <class T>
    std::vector<T*> ResolveAll() {
        std::vector<T*> all;
        FindAll(TypeIdOf<T>(), [&](void* one) { all.push_back(static_cast<T*>(one)); });
        return all;
    }

    // Gives the components of a tree what they ask for (see Injected.h); not those below an inner scope.
    void Inject(engine::Component& component);
    void Inject(engine::Entity& tree);
    // A copy of a template, injected before any of its hooks runs.
    engine::Entity& Instantiate(const engine::Entity& source, engine::Entity* parent = nullptr);

    void Dispose();
    Container* Parent() const { return parent_.get(); }

    void MakeEntryPoints();
    void StartEntryPoints();  // once

private:
    struct Entry {  // what something is found as
        TypeId type;
        void* (*cast)(void*);
        const Registration* registration;
    };
    void* Find(TypeId type, const Key& key);
    void FindAll(TypeId type, engine::FunctionRef<void(void*)> take);
    engine::Table<Entry> EntriesFor(TypeId type) const;  // in the order registered
    void* Get(const Entry& entry, Container& home);
    void* Make(const Registration& registration);

    const std::shared_ptr<Container> parent_;  // ends after all below it
    const Registrations registrations_;
    std::vector<Callback> disposed_;
    std::vector<Entry> entries_;  // sorted by type
    std::vector<std::pair<const Registration*, void*>> shared_;
    std::vector<std::pair<const Registration*, std::shared_ptr<void>>> made_;
    std::vector<const Registration*> making_;
    std::vector<std::pair<const Registration*, void*>> starting_;
    bool isDisposed_ = false;
};

}  // namespace game
