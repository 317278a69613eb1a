#include "engine/scene/Entity.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/Log.h"
#include "engine/scene/World.h"

namespace engine {

Entity& Entity::Root() {
    Entity* e = this;
    while (e->parent_) e = e->parent_;
    return *e;
}

bool Entity::IsBelow(const Entity& other) const {
    for (const Entity* e = this; e; e = e->parent_) {
        if (e == &other) return true;
    }
    return false;
}

void Entity::SetActive(bool on) {
    if (active_ == on) return;
    active_ = on;
    world_->Refresh(*this);
}

void Entity::SetParent(Entity* parent, Pose pose) {
    if (parent == parent_ || ending_ || Ended() || (parent && parent->Ended())) return;
    if (parent && parent->IsBelow(*this)) return LogError("an object cannot be put below itself: " + name);
    const Vec3 position = Position(), size = WorldScale();
    const Quat rotation = Rotation();
    Scene* scene = Root().scene_;
    // What leaves its tree still needs the assets that are kept there.
    for (const Entity* e = parent_; e && !kept_ && !(parent && parent->IsBelow(*e)); e = e->parent_) kept_ = e->kept_;
    world_->Detach(*this);
    scene_ = scene;
    if (parent && dormant_ != parent->dormant_) {
        Visit(Inactive::Include, [parent](const Entity& e) { const_cast<Entity&>(e).dormant_ = parent->dormant_; });
    }
    parent_ = parent;
    world_->Siblings(*this).push_back(this);
    ++world_->hierarchyChanges_;
    if (pose == Pose::KeepWorld) {
        const Vec3 above = parent ? parent->WorldScale() : Vec3(1);
        for (int i = 0; i < 3; ++i) scale_[i] = above[i] == 0 ? 0 : size[i] / above[i];
        rotation_ = parent ? glm::inverse(parent->Rotation()) * rotation : rotation;
        SetLocalPosition(parent ? parent->ToLocal(position) : position);
    }
    Touch();
    world_->Refresh(*this);
}

void Entity::KeepAlive(std::shared_ptr<const void> what) {
    if (kept_ && what) kept_ = std::make_shared<std::pair<decltype(kept_), decltype(kept_)>>(kept_, std::move(what));
    else if (what) kept_ = std::move(what);
}

std::size_t Entity::SiblingIndex() const {
    const auto& list = world_->Siblings(*this);
    return static_cast<std::size_t>(std::find(list.begin(), list.end(), this) - list.begin());
}
void Entity::SetSiblingIndex(std::size_t index) {
    auto& list = world_->Siblings(*this);
    const auto at = std::find(list.begin(), list.end(), this);
    if (at == list.end()) return;
    list.erase(at);
    list.insert(list.begin() + static_cast<std::ptrdiff_t>(std::min(index, list.size())), this);
    ++world_->hierarchyChanges_;
}

Component& Entity::Add(const Type& type) {
    if (!type.create) throw std::logic_error(std::string(type.fullName) + " cannot be added to an object");
    auto* c = static_cast<Component*>(type.create());
    c->entity_ = this;
    c->type_ = &type;
    if (Ended()) {  // too late: it only keeps the caller from crashing
        c->runs_.closed = true;
        world_->graves_.push_back(c);
        return *c;
    }
    components_.push_back(c);
    if (IPlacement* placement = c->AsPlacement()) placement_ = placement;
    if (activeInHierarchy_) {
        Ref<Component> alive = c;
        world_->CreatePart(*c);
        if (alive) world_->Settle(*c);
    }
    return *c;  // memory stays until the end of the frame, whatever the hooks did
}

Entity* Entity::Find(std::string_view path) const {
    const Entity* at = this;
    if (path.starts_with('/')) {
        while (at->parent_) at = at->parent_;
        path.remove_prefix(1);
    }
    while (at && !path.empty()) {
        const std::string_view part = path.substr(0, path.find('/'));
        path.remove_prefix(std::min(path.size(), part.size() + 1));
        if (part == "." || part.empty()) continue;
        if (part == "..") {
            at = at->parent_;
            continue;
        }
        const auto found =
            std::find_if(at->children_.begin(), at->children_.end(), [part](Entity* e) { return e->name == part; });
        at = found == at->children_.end() ? nullptr : *found;
    }
    return const_cast<Entity*>(at);
}

void Entity::Visit(Inactive inactive, FunctionRef<void(const Entity&)> visit) const {
    if (inactive == Inactive::Skip && !active_) return;
    visit(*this);
    for (Entity* child : Children()) child->Visit(inactive, visit);
}

// ---------------------------------------------------------------- place
void Entity::Touch() {
    ++moved_;
    matrixKnown_ = false;
    for (Entity* child : children_) child->Touch();
}
void Entity::SetLocalPosition(Vec3 position) {
    if (placement_) placement_->SetLocalPlace(Vec2(position));
    position_ = position;
    Touch();
}
void Entity::SetLocalRotation(Quat rotation) {
    rotation_ = rotation;
    Touch();
}
void Entity::SetLocalScale(Vec3 scale) {
    scale_ = scale;
    Touch();
}
const Mat4& Entity::WorldMatrix() const {
    if (!matrixKnown_) {
        Mat4 own = glm::mat4_cast(rotation_);
        for (int i = 0; i < 3; ++i) own[i] *= scale_[i];
        own[3] = Vec4(LocalPosition(), 1);
        matrix_ = parent_ ? parent_->WorldMatrix() * own : own;
        matrixKnown_ = true;
    }
    return matrix_;
}
Vec3 Entity::ToLocal(Vec3 world) const {
    // level by level: exact also where uneven scales shear what is turned below them
    const Vec3 turned = glm::inverse(rotation_) * ((parent_ ? parent_->ToLocal(world) : world) - LocalPosition());
    Vec3 local{0};
    for (int i = 0; i < 3; ++i) local[i] = scale_[i] == 0 ? 0 : turned[i] / scale_[i];
    return local;
}
void Entity::SetPosition(Vec3 position) { SetLocalPosition(parent_ ? parent_->ToLocal(position) : position); }
Quat Entity::Rotation() const { return parent_ ? parent_->Rotation() * rotation_ : rotation_; }
void Entity::SetRotation(Quat rotation) {
    SetLocalRotation(parent_ ? glm::inverse(parent_->Rotation()) * rotation : rotation);
}
Vec3 Entity::WorldScale() const { return parent_ ? parent_->WorldScale() * scale_ : scale_; }

}  // namespace engine
