#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {

class Scene;

enum class Inactive : bool { Skip, Include };
enum class Pose : bool { KeepLocal, KeepWorld };  // what stays when the parent changes

// Keeps an object's place where it follows from something else: rectangles of the interface. `z` stays with the object.
class IPlacement {
public:
    virtual ~IPlacement() = default;
    virtual Vec2 LocalPlace() const = 0;
    virtual void SetLocalPlace(Vec2 place) = 0;

protected:
    static void Moved(Entity& object);  // what follows from the place must be found anew
};

// A named node with a place in the world, components and children.
class Entity final : public Object {
public:
    std::string name = "Entity";
    std::string tag;
    int layer = 0;

    World& GetWorld() const { return *world_; }

    // --- hierarchy. Lists are copies, safe to walk while destroying.
    Entity* Parent() const { return parent_; }
    Entity& Root();
    std::vector<Entity*> Children() const { return children_; }
    std::size_t ChildCount() const { return children_.size(); }
    Entity& Child(std::size_t index) const { return *children_.at(index); }
    void SetParent(Entity* parent, Pose pose = Pose::KeepWorld);
    std::size_t SiblingIndex() const;
    void SetSiblingIndex(std::size_t index);  // what lies beyond the end means the end
    bool IsBelow(const Entity& other) const;  // or the same

    // --- on and off
    bool OwnActive() const { return active_; }
    bool Active() const { return activeInHierarchy_; }
    std::uint32_t Turn() const { return turn_; }  // changes whenever it goes on or off
    void SetActive(bool on);
    bool Dormant() const { return dormant_; }          // part of a template: no hook ever runs
    void KeepAlive(std::shared_ptr<const void> what);  // as long as this or a copy of it lives

    // --- components; bases and interfaces count as types
    template <class T>
    T& Add() {
        return static_cast<T&>(Add(TypeOf<T>()));
    }
    Component& Add(const Type& type);
    template <class T>
    T* Get() const {
        return Seek<T>(components_);
    }
    template <class T>
    T& GetOrAdd() {
        T* found = Get<T>();
        return found ? *found : Add<T>();
    }
    template <class T>
    std::vector<T*> GetAll() const {
        std::vector<T*> found;
        for (Component* c : components_) Collect(*c, found);
        return found;
    }
    std::vector<Component*> Components() const { return components_; }
    // The object itself first, then depth first.
    template <class T>
    T* GetBelow(Inactive inactive = Inactive::Skip) const {
        if (inactive == Inactive::Skip && !activeInHierarchy_ && !dormant_) return nullptr;
        if (T* own = Get<T>()) return own;
        for (Entity* child : children_) {
            if (inactive == Inactive::Skip && !child->active_) continue;
            if (T* found = child->GetBelow<T>(inactive)) return found;
        }
        return nullptr;
    }
    template <class T>
    std::vector<T*> GetAllBelow(Inactive inactive = Inactive::Skip) const {
        std::vector<T*> found;
        Visit(inactive, [&](const Entity& e) {
            for (Component* c : e.components_) Collect(*c, found);
        });
        return found;
    }
    template <class T>
    T* GetAbove() const {  // the object itself first, then its parents
        for (const Entity* e = this; e; e = e->parent_) {
            if (T* found = e->Get<T>()) return found;
        }
        return nullptr;
    }
    // "Panel/Title", "../Other", "/Root/Child": names from here, from above, from the top of this tree.
    Entity* Find(std::string_view path) const;
    // The object itself and what is below it, in hierarchy order.
    void Visit(Inactive inactive, FunctionRef<void(const Entity&)> visit) const;

    // --- place
    Vec3 LocalPosition() const { return placement_ ? Vec3(placement_->LocalPlace(), position_.z) : position_; }
    void SetLocalPosition(Vec3 position);
    Quat LocalRotation() const { return rotation_; }
    void SetLocalRotation(Quat rotation);
    Vec3 LocalAngles() const { return ToEuler(rotation_); }
    void SetLocalAngles(Vec3 degrees) { SetLocalRotation(FromEuler(degrees)); }
    Vec3 LocalScale() const { return scale_; }
    void SetLocalScale(Vec3 scale);
    Vec3 Position() const { return Vec3(WorldMatrix()[3]); }
    void SetPosition(Vec3 position);
    Quat Rotation() const;
    void SetRotation(Quat rotation);
    Vec3 WorldScale() const;  // all scales above multiplied, flips included
    const Mat4& WorldMatrix() const;
    Vec3 ToWorld(Vec3 local) const { return Vec3(WorldMatrix() * Vec4(local, 1)); }
    Vec3 ToLocal(Vec3 world) const;                 // an axis of scale 0 reads as 0
    std::uint32_t Moved() const { return moved_; }  // changes whenever the world matrix may have
    IPlacement* Placement() const { return placement_; }

    DESCRIBED(Entity, name, tag, layer, (LocalPosition, Sets(&Entity::SetLocalPosition), "position"),
              (LocalAngles, Sets(&Entity::SetLocalAngles), "angles"),
              (LocalScale, Sets(&Entity::SetLocalScale), "scale"), SetActive)

private:
    friend class World;
    friend class IPlacement;
    template <class T>
    static T* As(Component& c) {
        if constexpr (Described<T>) {
            if constexpr (std::is_base_of_v<Component, T> && std::is_same_v<typename T::DescribedSelf, T>) {
                return c.GetType().Is(TypeOf<T>()) ? static_cast<T*>(&c) : nullptr;
            }
        }
        return dynamic_cast<T*>(&c);
    }
    template <class T>
    static T* Seek(const std::vector<Component*>& components) {
        for (Component* c : components) {
            if (T* found = As<T>(*c)) return found;
        }
        return nullptr;
    }
    template <class T>
    static void Collect(Component& c, std::vector<T*>& found) {
        if (T* one = As<T>(c)) found.push_back(one);
    }
    void Touch();  // the world matrix of the whole tree is no longer known

    World* world_ = nullptr;
    Entity* parent_ = nullptr;
    Scene* scene_ = nullptr;  // of root objects
    std::vector<Entity*> children_;
    std::vector<Component*> components_;
    bool active_ = true, activeInHierarchy_ = false, dormant_ = false;
    bool ending_ = false;               // the top of a tree that is being destroyed
    std::shared_ptr<const void> kept_;  // assets that the data of this tree refers to
    mutable bool matrixKnown_ = false;
    std::uint32_t moved_ = 1, turn_ = 0;
    IPlacement* placement_ = nullptr;  // one of the components
    Vec3 position_{0}, scale_{1};
    Quat rotation_{1, 0, 0, 0};
    mutable Mat4 matrix_{1};
};

inline void IPlacement::Moved(Entity& object) { object.Touch(); }

}  // namespace engine
