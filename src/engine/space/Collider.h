#pragma once
#include "engine/scene/Entity.h"
#include "engine/space/Outline.h"

namespace engine {

// An area that fingers, queries and other colliders meet. It is always where its object is now.
class Collider : public Component {
public:
    Vec2 Offset() const { return offset_; }
    void SetOffset(Vec2 offset) { Change(offset_, offset); }
    bool solid = false;  // bodies do not pass it

    const Outline& World() const {  // in the world
        if (seen_ != Owner().Moved()) Place();
        return placed_;
    }
    const Rect& Box() const {
        if (seen_ != Owner().Moved()) Place();
        return box_;
    }
    bool Contains(Vec2 world) const { return Box().Contains(world) && World().Contains(world); }

protected:
    virtual Outline Local() const = 0;  // around the object's origin, without the offset
    template <class T>
    void Change(T& field, T value) {
        field = std::move(value);
        seen_ = 0;
    }
    void OnEnabled() override;
    void OnDisabled() override;
    DESCRIBED(Collider, (Offset, Sets(&Collider::SetOffset), "offset"), solid)

private:
    void Place() const;
    Vec2 offset_{0};
    mutable std::uint32_t seen_ = 0;  // the object's Entity::Moved() when `placed_` was found
    mutable Outline placed_;
    mutable Rect box_;
};

}  // namespace engine
