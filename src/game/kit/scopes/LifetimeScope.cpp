#include "game/kit/scopes/LifetimeScope.h"

#include "engine/base/Log.h"
#include "engine/host/Journal.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

namespace game {
namespace {

constexpr const char* kRootTemplate = "config/ProjectScope";

struct Overrides {
    std::vector<std::pair<std::uint64_t, engine::Ref<LifetimeScope>>> scopes;
    std::uint64_t last = 0;
};
engine::PerRun<Overrides> overrides;

struct RootScope {
    engine::Ref<LifetimeScope> scope;
    bool tried = false;
};
engine::PerRun<RootScope> root;

LifetimeScope* FirstBuilt(const std::string& typeName) {
    const engine::Type* type = engine::FindType(typeName);
    for (LifetimeScope* scope : engine::TheWorld().FindAll<LifetimeScope>()) {
        if (type && scope->GetContainer() && scope->GetType().Is(*type)) return scope;
    }
    return nullptr;
}

}  // namespace

LifetimeScope::ParentOverride::ParentOverride(LifetimeScope& scope) : number_(++overrides->last) {
    overrides->scopes.emplace_back(number_, scope);
}
void LifetimeScope::ParentOverride::Dispose() {
    if (number_) std::erase_if(overrides->scopes, [this](const auto& one) { return one.first == number_; });
    number_ = 0;
}
LifetimeScope* LifetimeScope::GetParentOverride() {
    return overrides->scopes.empty() ? nullptr : overrides->scopes.back().second.Get();
}

LifetimeScope* LifetimeScope::Root() {
    if (!std::exchange(root->tried, true) && !engine::TheAssets().File(kRootTemplate, ".json").empty()) {
        engine::Entity& object = engine::Copy(*engine::TheAssets().Load<engine::Template>(kRootTemplate));
        engine::TheWorld().MakePersistent(object);
        root->scope = object.Get<LifetimeScope>();
    }
    return root->scope.Get();
}

LifetimeScope* LifetimeScope::GetParentReference() {
    if (parent_) return parent_.Get();
    if (LifetimeScope* found = FindParent()) return found;
    if (parentReference) return parentReference.Get();
    if (!parentType.empty() && parentType != GetType().name) {
        if (LifetimeScope* found = FirstBuilt(parentType)) return found;
        engine::LogWarning("[SceneLifetimeScope] " + Owner().name +
                           " could not find parent reference of type : " + parentType);
    }
    return GetParentOverride();
}

void LifetimeScope::OnCreated() {
    if (autoRun && !container_) Build();
}

void LifetimeScope::Build() {
    LifetimeScope* parent = GetParentReference();
    if (!parent) parent = Root();
    if (parent != this) parent_ = parent;

    ContainerBuilder builder;
    builder.RegisterInstance(*this).As<LifetimeScope>();
    Configure(builder);
    builder.RegisterBuildCallback([this](Container& container) {
        container.Inject(Owner());
        for (const engine::Ref<engine::Entity>& tree : autoInject) {
            if (tree) container.Inject(*tree);
        }
    });
    container_ = builder.Build(parent_ ? parent_->container_ : nullptr);
    engine::TheJournal().Note("scope", std::string(GetType().name) + (parent_ ? " in " + parent_->Owner().name : ""));
    StartStep(StartEntryPoints());
    OnBuilt();
}

engine::Routine LifetimeScope::StartEntryPoints() {
    co_await engine::NextFrame();
    container_->StartEntryPoints();
}

// Components that end with it may still turn to its services. Scopes inside it end first, while they can still say so
// on its signal bus.
void LifetimeScope::OnDestroyed() {
    const auto scopes = Owner().GetAllBelow<LifetimeScope>(engine::Inactive::Include);
    for (auto scope = scopes.rbegin(); scope != scopes.rend(); ++scope) {
        if ((*scope)->container_) (*scope)->container_->Dispose();
    }
}

}  // namespace game
