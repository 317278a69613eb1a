#pragma once
#include "engine/scene/Entity.h"

namespace engine {

// Root objects that come and go together.
class Scene {
public:
    explicit Scene(std::string n) : name(std::move(n)) {}
    const std::string name;
};

// All objects of a run, their lives and their steps. Game code uses the few functions below it and Scenes.h.
class World {
public:
    World();
    ~World();
    World(const World&) = delete;
    World& operator=(const World&) = delete;

    // --- making and ending
    Entity& Create(std::string name, Entity* parent = nullptr);
    Entity& CreateDormant(std::string name, Entity* parent = nullptr);
    // Copies described fields; references into the tree point into the copy. `prepare` runs before any OnCreated.
    Entity& Copy(const Entity& source, Entity* parent = nullptr, FunctionRef<void(Entity&)> prepare = [](Entity&) {});
    Entity& CopyDormant(const Entity& source, Entity* parent = nullptr);
    // Runs OnDisabled, then OnDestroyed, for the whole tree within the call.
    void Destroy(Entity& entity);
    void Destroy(Component& component);

    // --- searching, in hierarchy order, all scenes
    std::vector<Entity*> Roots() const { return roots_; }
    std::vector<Entity*> Roots(const Scene& scene) const;
    Entity* Find(std::string_view path) const;  // active objects; a name is enough for any depth
    std::vector<Entity*> FindByTag(std::string_view tag) const;
    template <class T>
    std::vector<T*> FindAll(Inactive inactive = Inactive::Skip) const {
        std::vector<T*> found;
        for (Entity* root : roots_) {
            for (T* one : root->GetAllBelow<T>(inactive)) found.push_back(one);
        }
        return found;
    }
    template <class T>
    T* FindAny(Inactive inactive = Inactive::Skip) const {
        for (Entity* root : roots_) {
            if (T* found = root->GetBelow<T>(inactive)) return found;
        }
        return nullptr;
    }

    // --- scenes: new roots join the active one
    Scene& AddScene(std::string name);
    void RemoveScene(Scene& scene);  // destroys what belongs to it now
    Scene& ActiveScene() const { return *activeScene_; }
    void SetActiveScene(Scene& scene) { activeScene_ = &scene; }
    Scene* SceneOf(const Entity& entity) const;  // null for what is persistent
    std::vector<Scene*> AllScenes() const;
    void MakePersistent(Entity& root);  // survives the end of its scene, with all below it
    // Dormant roots come to life together in a scene: all OnCreated, then all OnEnabled.
    void Awaken(std::span<Entity* const> roots, Scene& scene);

    // --- the parts of a frame, called by the frame loop
    void StartNew();
    void FixedStep();
    void Frame();
    void LateFrame();
    void EndFrame();  // end-of-frame waits, then memory
    void SendPaused(bool paused);
    void SendFocused(bool focused);
    void SendQuit();
    bool HasDeveloperGui() const;
    void DeveloperGui();
    void SendContact(Entity& to, Hook hook, const Contact& contact);
    template <class F>
    void Call(Component& c, const char* hook, F call) {  // an error is logged and ends only this call
        try {
            call();
        } catch (const std::exception& e) { Report(c, hook, e.what()); } catch (...) {
            Report(c, hook, "unknown error");
        }
    }

    std::size_t EntityCount() const { return entities_; }
    std::uint32_t HierarchyChanges() const { return hierarchyChanges_; }  // differs whenever objects stand otherwise

private:
    friend class Entity;
    friend class Component;
    struct Step {
        Component* component;
        std::uint32_t turn;
    };
    struct Twin {
        std::uintptr_t shift = 0;
        std::uint32_t slot = 0, life = 0;
    };
    using Parts = std::vector<Ref<Component>>;

    static void Report(const Component& c, const char* hook, const char* what);
    Entity& Make(std::string name, Entity* parent, bool dormant);
    void Join(Entity& e, Entity* parent);
    void Detach(Entity& e);
    void Finish(Component& c);  // its last hooks
    void End(Component& c);  // after its hooks: references to it read as absent, its memory waits for the frame's end
    void EndTree(Entity& root);
    std::vector<Entity*>& Siblings(const Entity& e) {
        return e.parent_ ? e.parent_->children_ : e.dormant_ ? templates_ : roots_;
    }
    void Refresh(Entity& root) {
        Entity* one = &root;
        Refresh(std::span<Entity* const>(&one, 1));
    }
    void Refresh(std::span<Entity* const> roots);  // after a change of own-active, parent or dormancy
    void Spread(Entity& e, bool on, Parts& parts);
    void CreatePart(Component& c);
    void Settle(Component& c);
    void AddSteps(Component& c);
    template <class F>
    void Each(const char* hook, std::vector<Step>& steps, F call);
    void Sweep();
    void Bury();

    Entity& CopyTree(const Entity& source, bool dormant);
    void CopyObjects(const Entity& source, Entity& copy);
    void CopyValues(const Entity& source, Entity& copy);
    void ForgetTwins(const Entity& source);
    void Remember(const Object& from, const Object& to);
    void CopyFields(const Type& type, void* to, const void* from);
    void CopyValue(const Type& type, void* to, const void* from);
    void Reaim(RawRef& ref) const;

    std::vector<Entity*> roots_, templates_;  // live and dormant ones
    std::vector<std::unique_ptr<Scene>> scenes_;
    Scene* activeScene_ = nullptr;
    std::vector<Step> starting_, frame_, fixed_, late_, app_;
    std::vector<Object*> graves_;
    std::vector<Twin> twins_;  // while copying: by slot of the original
    std::unordered_map<const Component*, CancelSource> lifeTokens_;
    std::size_t entities_ = 0;
    std::uint32_t hierarchyChanges_ = 1;
    bool stale_ = false;
};

World& TheWorld();

inline Entity& Create(std::string name, Entity* parent = nullptr) { return TheWorld().Create(std::move(name), parent); }
inline Entity& Copy(const Entity& source, Entity* parent = nullptr) { return TheWorld().Copy(source, parent); }
inline void Destroy(Entity& entity) { entity.GetWorld().Destroy(entity); }
inline void Destroy(Component& component) { component.GetWorld().Destroy(component); }

}  // namespace engine
