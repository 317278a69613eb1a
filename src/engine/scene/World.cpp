#include "engine/scene/World.h"

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/time/LongFrames.h"

namespace engine {

template <class Hook>
static auto Timing(Component& c, const char* name, Hook hook) {
    return [&c, name, hook] {
        const Timed timed(name, c.GetType().name);
        (c.*hook)();
    };
}

World& TheWorld() {
    static PerRun<World> world;
    return *world;
}

World::World() {
    TheRoutines();  // outlive the world
    activeScene_ = &AddScene("Untitled");
}

World::~World() {
    while (!roots_.empty() || !templates_.empty() || !graves_.empty()) {  // hooks may make new objects to the last
        while (!roots_.empty()) Destroy(*roots_.back());
        while (!templates_.empty()) Destroy(*templates_.back());
        Bury();
    }
}

// ---------------------------------------------------------------- making
void World::Join(Entity& e, Entity* parent) {
    e.parent_ = parent;
    if (!parent) e.scene_ = activeScene_;
    Siblings(e).push_back(&e);
    ++hierarchyChanges_;
    if (parent && parent->Ended()) {  // below what is over nothing can live
        Detach(e);
        EndTree(e);
    }
}
void World::Detach(Entity& e) {
    auto& list = Siblings(e);
    if (const auto at = std::find(list.rbegin(), list.rend(), &e); at != list.rend()) list.erase(std::next(at).base());
    e.parent_ = nullptr;
}
Entity& World::Make(std::string name, Entity* parent, bool dormant) {
    auto* e = new Entity;
    ++entities_;
    e->world_ = this;
    e->name = std::move(name);
    e->dormant_ = dormant || (parent && parent->dormant_);
    e->activeInHierarchy_ = !e->dormant_ && (!parent || parent->activeInHierarchy_);
    Join(*e, parent);
    return *e;
}
Entity& World::Create(std::string name, Entity* parent) { return Make(std::move(name), parent, false); }
Entity& World::CreateDormant(std::string name, Entity* parent) { return Make(std::move(name), parent, true); }

// ---------------------------------------------------------------- on and off
void World::Spread(Entity& e, bool on, Parts& parts) {
    e.activeInHierarchy_ = on;
    ++e.turn_;
    for (Component* c : e.components_) {
        if (!c->type_->hooks && !c->runs_) {  // nobody to tell
            c->created_ |= on;
            c->on_ = on && c->enabled_ && !c->Over();
        } else parts.push_back(c);
    }
    for (Entity* child : e.children_) {
        if (child->active_ && child->activeInHierarchy_ != on) Spread(*child, on, parts);
    }
}
void World::Refresh(std::span<Entity* const> roots) {
    Parts parts;
    for (Entity* root : roots) {
        const bool on =
            !root->dormant_ && !root->ending_ && root->active_ && (!root->parent_ || root->parent_->activeInHierarchy_);
        if (on != root->activeInHierarchy_) Spread(*root, on, parts);
    }
    if (parts.empty()) return;
    const auto order = [](const Ref<Component>& c) { return c->GetType().creationOrder; };
    if (std::any_of(parts.begin(), parts.end(), [&](auto& c) { return order(c) != 0; })) {
        std::stable_sort(parts.begin(), parts.end(), [&](auto& a, auto& b) { return order(a) < order(b); });
    }
    for (auto& part : parts) {
        if (Component* c = part.Get()) CreatePart(*c);
    }
    for (auto& part : parts) {
        if (Component* c = part.Get()) Settle(*c);
    }
}
void World::CreatePart(Component& c) {
    if (c.created_ || !c.entity_->activeInHierarchy_ || c.Over()) return;
    c.created_ = true;
    if (c.type_->hooks & CreatedHook) Call(c, "OnCreated", Timing(c, "OnCreated", &Component::OnCreated));
}
// Brings a component from what it is to what it should be; hooks may change that again, so it is looked up every time.
void World::Settle(Component& c) {
    const bool want = c.created_ && c.entity_->activeInHierarchy_ && c.enabled_ && !c.Over();
    std::vector<EndedRun> ended;  // dropped last: their destructors are code of the game, too
    if (!want && c.runs_) {
        ended = TheRoutines().EndAllOf(c.runs_, c.Over() ? RoutineLife::WhileAlive : RoutineLife::WhileActive);
    }
    if (want == c.on_) return;
    c.on_ = want;
    ++c.turn_;
    const std::uint32_t hooks = c.type_->hooks;
    if (want) {
        if (hooks & AppHooks) app_.push_back({&c, c.turn_});
        if (c.started_) AddSteps(c);
        else if (hooks & (FirstFrameHook | StepHooks)) starting_.push_back({&c, c.turn_});
        if (hooks & EnabledHook) Call(c, "OnEnabled", Timing(c, "OnEnabled", &Component::OnEnabled));
    } else {
        stale_ = true;
        if (hooks & DisabledHook) Call(c, "OnDisabled", Timing(c, "OnDisabled", &Component::OnDisabled));
    }
}
void World::AddSteps(Component& c) {
    const std::uint32_t hooks = c.type_->hooks;
    if (hooks & FrameHook) frame_.push_back({&c, c.turn_});
    if (hooks & FixedStepHook) fixed_.push_back({&c, c.turn_});
    if (hooks & LateFrameHook) late_.push_back({&c, c.turn_});
}

// ---------------------------------------------------------------- the frame
void World::Report(const Component& c, const char* hook, const char* what) {
    std::string path;
    for (const Entity* e = &c.Owner(); e; e = e->Parent()) path = path.empty() ? e->name : e->name + "/" + path;
    LogError(std::string(c.GetType().name) + "." + hook + " of " + path + " failed: " + what);
}
void World::StartNew() {
    for (std::size_t i = 0; i < starting_.size(); ++i) {
        const Step s = starting_[i];
        Component& c = *s.component;
        if (c.turn_ != s.turn) continue;
        c.started_ = true;
        if (c.type_->hooks & FirstFrameHook)
            Call(c, "OnFirstFrame", Timing(c, "OnFirstFrame", &Component::OnFirstFrame));
        if (c.turn_ == s.turn) AddSteps(c);
    }
    starting_.clear();
}
template <class F>
void World::Each(const char* hook, std::vector<Step>& steps, F call) {
    const std::size_t count = steps.size();
    const std::string_view name = hook;
    const Timed all(name);
    const bool isWatched = TheLongFrames().Watching();  // looked up once, not for each component
    for (std::size_t i = 0; i < count;) {
        // one guard for the whole walk: entering one costs more than most steps
        std::size_t at = i;
        try {
            for (; at < count; ++at) {
                const Step s = steps[at];
                if (s.component->turn_ != s.turn) continue;
                std::optional<Timed> timed;
                if (isWatched) timed.emplace(name, s.component->type_->name);
                call(*s.component);
            }
        } catch (const std::exception& e) { Report(*steps[at].component, hook, e.what()); } catch (...) {
            Report(*steps[at].component, hook, "unknown error");
        }
        i = at + 1;
    }
}
void World::FixedStep() {
    StartNew();
    Each("OnFixedStep", fixed_, [](Component& c) { c.OnFixedStep(); });
    TheRoutines().Pass(For::FixedStep);
}
void World::Frame() {
    StartNew();
    Each("OnFrame", frame_, [](Component& c) { c.OnFrame(); });
}
void World::LateFrame() {
    StartNew();
    Each("OnLateFrame", late_, [](Component& c) { c.OnLateFrame(); });
    StartNew();  // what was made since is drawn in this frame
}
void World::EndFrame() {
    TheRoutines().Pass(For::EndOfFrame);
    Bury();
}
void World::SendPaused(bool paused) {
    Each(paused ? "OnAppPaused" : "OnAppResumed", app_,
         [paused](Component& c) { paused ? c.OnAppPaused() : c.OnAppResumed(); });
}
void World::SendFocused(bool focused) {
    Each("OnAppFocused", app_, [focused](Component& c) { c.OnAppFocused(focused); });
}
void World::SendQuit() {
    Each("OnAppQuit", app_, [](Component& c) { c.OnAppQuit(); });
}
bool World::HasDeveloperGui() const {
    return std::any_of(app_.begin(), app_.end(), [](const Step& s) {
        return s.component->turn_ == s.turn && s.component->type_->hooks & DeveloperGuiHook;
    });
}
void World::DeveloperGui() {
    Each("OnDeveloperGui", app_, [](Component& c) { c.OnDeveloperGui(); });
}
void World::SendContact(Entity& to, Hook hook, const Contact& contact) {
    for (Component* c : to.Components()) {
        if (!c->on_ || !(c->type_->hooks & hook)) continue;
        Call(*c, "contact", [&] {
            if (hook == ContactEnterHook) c->OnContactEnter(contact);
            else if (hook == ContactStayHook) c->OnContactStay(contact);
            else c->OnContactExit(contact);
        });
    }
}

// ---------------------------------------------------------------- the end
void World::Finish(Component& c) {
    c.runs_.closed = true;
    Settle(c);  // its steps end only now
    if (c.created_ && (c.type_->hooks & DestroyedHook))
        Call(c, "OnDestroyed", Timing(c, "OnDestroyed", &Component::OnDestroyed));
    if (!c.hasLifeToken_) return;
    const CancelSource source = lifeTokens_[&c];
    lifeTokens_.erase(&c);
    source.Cancel();
}
void World::Destroy(Component& c) {
    if (c.Over()) return;
    Finish(c);
    if (!c.Ended()) End(c);  // unless a hook ended the whole object
}
void World::End(Component& c) {
    std::erase(c.entity_->components_, &c);
    if (c.entity_->placement_ && c.entity_->placement_ == c.AsPlacement()) {
        c.entity_->position_ = c.entity_->LocalPosition();
        c.entity_->placement_ = nullptr;
    }
    c.EndReferences();
    graves_.push_back(&c);
}
static void Walk(Entity& e, std::vector<Entity*>& out) {
    out.push_back(&e);
    for (Entity* child : e.Children()) Walk(*child, out);
}
void World::Destroy(Entity& root) {
    if (root.ending_ || root.Ended()) return;
    Detach(root);
    root.ending_ = true;
    Refresh(root);  // off: OnDisabled, routines end
    // Hooks may move objects out of the tree, which then live on, and put others into it, which end with it.
    std::vector<Entity*> tree;
    for (bool again = true; again;) {
        again = false;
        tree.clear();
        Walk(root, tree);
        for (Entity* e : tree) {  // whoever is still on: a hook further up the stack may be half way through them
            for (std::size_t i = 0; i < e->components_.size() && e->IsBelow(root); ++i) Settle(*e->components_[i]);
        }
        for (Entity* e : tree) {
            for (std::size_t i = 0; i < e->components_.size() && e->IsBelow(root); ++i) {
                Component& c = *e->components_[i];
                if (c.Over()) continue;
                again = true;
                Finish(c);
                if (!e->IsBelow(root) && !c.Ended()) End(c);  // it moved its object out, and stays behind
            }
        }
    }
    EndTree(root);
}
void World::EndTree(Entity& root) {
    root.ending_ = true;
    std::vector<Entity*> tree;
    Walk(root, tree);
    for (Entity* e : tree) {
        for (Component* c : e->components_) {
            c->runs_.closed = true;
            c->EndReferences();
            graves_.push_back(c);
        }
        e->EndReferences();
        graves_.push_back(e);
    }
    entities_ -= tree.size();
}
void World::Sweep() {
    if (!stale_) return;
    stale_ = false;
    for (auto* list : {&starting_, &frame_, &fixed_, &late_, &app_}) {
        std::erase_if(*list, [](const Step& s) { return s.component->turn_ != s.turn; });
    }
}
void World::Bury() {
    for (Sweep(); !graves_.empty(); Sweep()) {  // what is freed may destroy others, whose steps must go first
        const std::vector<Object*> graves = std::move(graves_);
        graves_.clear();
        for (Object* o : graves) delete o;
    }
}

// ---------------------------------------------------------------- searching
std::vector<Entity*> World::Roots(const Scene& scene) const {
    std::vector<Entity*> found;
    for (Entity* e : roots_) {
        if (e->scene_ == &scene) found.push_back(e);
    }
    return found;
}
Entity* World::Find(std::string_view path) const {
    if (path.starts_with('/')) path.remove_prefix(1);
    const std::string_view first = path.substr(0, path.find('/'));
    const std::string_view rest = path.substr(std::min(path.size(), first.size() + 1));
    Entity* found = nullptr;
    for (Entity* root : roots_) {
        root->Visit(Inactive::Skip, [&](const Entity& e) {
            if (found || e.name != first) return;
            Entity* end = rest.empty() ? const_cast<Entity*>(&e) : e.Find(rest);
            if (end && end->activeInHierarchy_) found = end;
        });
        if (found) break;
    }
    return found;
}
std::vector<Entity*> World::FindByTag(std::string_view tag) const {
    std::vector<Entity*> found;
    for (Entity* root : roots_) {
        root->Visit(Inactive::Skip, [&](const Entity& e) {
            if (e.tag == tag) found.push_back(const_cast<Entity*>(&e));
        });
    }
    return found;
}

// ---------------------------------------------------------------- scenes
Scene& World::AddScene(std::string name) { return *scenes_.emplace_back(std::make_unique<Scene>(std::move(name))); }
Scene* World::SceneOf(const Entity& entity) const { return const_cast<Entity&>(entity).Root().scene_; }
std::vector<Scene*> World::AllScenes() const {
    std::vector<Scene*> all;
    for (const auto& scene : scenes_) all.push_back(scene.get());
    return all;
}
void World::RemoveScene(Scene& scene) {
    for (int round = 0; round < 100; ++round) {  // hooks may make new objects to the last
        const std::vector<Entity*> roots = Roots(scene);
        if (roots.empty()) break;
        for (Entity* root : roots) {
            if (!root->Ended() && !root->parent_ && root->scene_ == &scene) Destroy(*root);
        }
    }
    for (Entity* late : Roots(scene)) late->scene_ = nullptr;
    std::erase_if(scenes_, [&](const auto& s) { return s.get() == &scene; });
    if (activeScene_ == &scene) activeScene_ = scenes_.empty() ? &AddScene("Untitled") : scenes_.back().get();
}
void World::MakePersistent(Entity& root) {
    if (root.parent_) return LogWarning("only a root object can be made persistent: " + root.name);
    root.scene_ = nullptr;
}
void World::Awaken(std::span<Entity* const> roots, Scene& scene) {
    for (Entity* root : roots) {
        if (root->parent_ || !root->dormant_) continue;
        std::erase(templates_, root);
        root->Visit(Inactive::Include, [](const Entity& e) { const_cast<Entity&>(e).dormant_ = false; });
        root->scene_ = &scene;
        roots_.push_back(root);
        ++hierarchyChanges_;
    }
    Refresh(roots);
}

}  // namespace engine
