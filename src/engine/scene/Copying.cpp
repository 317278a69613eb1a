// How trees are copied: described fields by value, references into the tree re-aimed at the copy.
#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "engine/time/LongFrames.h"

namespace engine {

void World::Remember(const Object& from, const Object& to) {
    if (twins_.size() <= from.Slot()) twins_.resize(from.Slot() + 64);
    const auto shift = reinterpret_cast<std::uintptr_t>(&to) - reinterpret_cast<std::uintptr_t>(&from);
    twins_[from.Slot()] = {shift, to.Slot(), to.Life()};
}
void World::ForgetTwins(const Entity& source) {
    twins_[source.Slot()] = {};
    for (const Component* c : source.components_) {
        if (c->Slot() < twins_.size()) twins_[c->Slot()] = {};
    }
    for (const Entity* child : source.children_) ForgetTwins(*child);
}
void World::Reaim(RawRef& r) const {
    if (r.slot == 0 || r.slot >= twins_.size() || !r.Alive()) return;
    const Twin& twin = twins_[r.slot];
    if (twin.slot)
        r = {reinterpret_cast<void*>(reinterpret_cast<std::uintptr_t>(r.target) + twin.shift), twin.slot, twin.life};
}

void World::CopyObjects(const Entity& source, Entity& copy) {
    copy.active_ = source.active_;
    copy.kept_ = source.kept_;
    Remember(source, copy);
    copy.components_.reserve(source.components_.size());
    for (const Component* from : source.components_) {
        if (from->Over()) continue;
        auto* c = static_cast<Component*>(from->type_->create());
        c->entity_ = &copy;
        c->type_ = from->type_;
        c->enabled_ = from->enabled_;
        copy.components_.push_back(c);
        if (IPlacement* placement = c->AsPlacement()) copy.placement_ = placement;
        Remember(*from, *c);
    }
    copy.children_.reserve(source.children_.size());
    for (const Entity* child : source.children_) {
        auto* e = new Entity;
        ++entities_;
        e->world_ = this;
        e->dormant_ = copy.dormant_;
        e->parent_ = &copy;
        copy.children_.push_back(e);
        CopyObjects(*child, *e);
    }
}
void World::CopyValues(const Entity& source, Entity& copy) {
    copy.name = source.name;
    copy.tag = source.tag;
    copy.layer = source.layer;
    copy.position_ = source.position_;
    copy.rotation_ = source.rotation_;
    copy.scale_ = source.scale_;
    std::size_t i = 0;
    for (const Component* from : source.components_) {
        if (from->Over()) continue;
        CopyFields(*from->type_, dynamic_cast<void*>(copy.components_[i++]), dynamic_cast<const void*>(from));
    }
    for (i = 0; i < source.children_.size(); ++i) CopyValues(*source.children_[i], *copy.children_[i]);
}
void World::CopyFields(const Type& type, void* to, const void* from) {
    for (const Member& m : type.fields) {
        if (!m.property) {
            CopyValue(m.type(), static_cast<char*>(to) + m.offset, static_cast<const char*>(from) + m.offset);
        } else if (m.setter) {
            try {
                m.Read(from, [&](const void* value) {
                    m.Change(to, [&](void* place) { CopyValue(m.type(), place, value); });
                });
            } catch (const std::exception& e) {
                LogError("copying " + std::string(type.name) + "." + m.name + " failed: " + e.what());
            }
        }
    }
}
void World::CopyValue(const Type& type, void* to, const void* from) {
    switch (type.kind) {
        case TypeKind::Int:
        case TypeKind::Float:
        case TypeKind::Bool:
        case TypeKind::Enum: std::memcpy(to, from, type.size); break;
        case TypeKind::Text: *static_cast<std::string*>(to) = *static_cast<const std::string*>(from); break;
        case TypeKind::Record: CopyFields(type, to, from); break;
        case TypeKind::Ref:
            std::memcpy(to, from, sizeof(RawRef));
            Reaim(*static_cast<RawRef*>(to));
            break;
        case TypeKind::List: {
            const Type& element = type.element();
            const std::size_t n = type.list->size(from);
            auto* a = static_cast<char*>(type.list->resize(to, n));
            auto* b = static_cast<const char*>(type.list->data(from));
            for (std::size_t i = 0; i < n; ++i) CopyValue(element, a + i * element.size, b + i * element.size);
            break;
        }
        case TypeKind::Map:
            type.map->clear(to);
            type.map->each(from, [&](const std::string& key, const void* value) {
                CopyValue(type.element(), type.map->put(to, key), value);
            });
            break;
        case TypeKind::Optional: {
            const void* held = type.holder->get(const_cast<void*>(from));
            if (held) CopyValue(type.element(), type.holder->make(to), held);
            else type.holder->reset(to);
            break;
        }
        case TypeKind::Shared:
        case TypeKind::Json: type.holder->share(to, from); break;
        case TypeKind::Event: {
            auto& event = *static_cast<EventBase*>(to);
            event.CopyBindings(*static_cast<const EventBase*>(from));
            if (auto* bindings = event.Bindings()) {
                for (Binding& b : *bindings) Reaim(b.target);
            }
            break;
        }
    }
}

Entity& World::CopyTree(const Entity& source, bool dormant) {
    const Timed timed("copying", source.name);
    auto* copy = new Entity;
    ++entities_;
    copy->world_ = this;
    copy->dormant_ = dormant;
    CopyObjects(source, *copy);
    CopyValues(source, *copy);
    ForgetTwins(source);
    for (const Entity* e = &source; e && !copy->kept_; e = e->parent_) copy->kept_ = e->kept_;
    return *copy;
}
Entity& World::Copy(const Entity& source, Entity* parent, FunctionRef<void(Entity&)> prepare) {
    Entity& copy = CopyTree(source, parent && parent->dormant_);
    Join(copy, parent);
    if (copy.Ended()) return copy;
    try {
        prepare(copy);
    } catch (...) {
        Destroy(copy);
        throw;
    }
    Refresh(copy);
    return copy;
}
Entity& World::CopyDormant(const Entity& source, Entity* parent) {
    Entity& copy = CopyTree(source, true);
    Join(copy, parent);
    return copy;
}

}  // namespace engine
