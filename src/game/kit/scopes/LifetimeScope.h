#pragma once
#include "engine/scene/Component.h"
#include "game/kit/container/ContainerBuilder.h"
#include "game/kit/container/Injected.h"

namespace game {

// A part of the game with services of its own, inside another one: the whole run, a scene, an event. It is built when
// it is created, before other components are, and its services end with it. Components on its object and below get what
// they ask for.
class LifetimeScope : public engine::Component, public ISupplier {
public:
    static constexpr int kCreationOrder = -5000;

    Container* GetContainer() const { return container_.get(); }  // null until it is built
    LifetimeScope* Parent() const { return parent_.Get(); }
    void Build();

    // Outermost of all: made from the template config/ProjectScope when the first other scope is built. Null without.
    static LifetimeScope* Root();

    // While it lives, scopes that are built belong to this one, unless their data says otherwise. Of several the
    // latest counts.
    class ParentOverride {
    public:
        explicit ParentOverride(LifetimeScope& scope);
        ParentOverride(ParentOverride&& other) noexcept : number_(std::exchange(other.number_, 0)) {}
        ParentOverride& operator=(ParentOverride&&) = delete;
        ~ParentOverride() { Dispose(); }
        void Dispose();

    private:
        std::uint64_t number_;
    };
    static LifetimeScope* GetParentOverride();

    bool autoRun = true;  // otherwise someone calls Build
    engine::Ref<LifetimeScope> parentReference;
    std::string parentType;                               // or the first one of this type that is built
    std::vector<engine::Ref<engine::Entity>> autoInject;  // trees elsewhere that are supplied, too

    DESCRIBED(LifetimeScope, autoRun, parentReference, parentType, autoInject)

protected:
    virtual void Configure(ContainerBuilder&) {}
    virtual void OnBuilt() {}
    virtual LifetimeScope* FindParent() { return nullptr; }  // goes before the data's
    // The enclosing scope, also before this one is built.
    virtual LifetimeScope* GetParentReference();
    void OnCreated() override;
    void OnDestroyed() override;

private:
    engine::Routine StartEntryPoints();
    engine::Ref<LifetimeScope> parent_;
    std::shared_ptr<Container> container_;
};

}  // namespace game
