#pragma once
#include "engine/base/PerRun.h"
#include "engine/scene/World.h"

namespace engine {

// What happens to a component of which there should be one.
struct SingleRule {
    bool search = true;      // when none is known, the first one among all loaded objects is taken
    bool create = true;      // when there is none, it is made on an object of its own, named after its type
    bool persistent = true;  // that object outlives its scene
    bool only = false;       // the first one created is the one, and destroys all that come later
};

// A component of which there is one, known to all. A destroyed one counts as none.
//
//     class Bank : public Single<Bank, SingleRule{.only = true}> { void OnClaimed() override; DESCRIBED(Bank) };
//     Bank::Instance().Pay(3);
template <class T, SingleRule rule = SingleRule{}>
class Single : public Component {
public:
    static T* Known() { return Kept()->Get(); }  // without looking or making
    static T* Find() {                           // null when there is none and none may be made
        if (T* known = Known()) return known;
        T* found = rule.search ? TheWorld().FindAny<T>() : nullptr;
        if (!found && rule.create) {
            Entity& object = Create(std::string(TypeOf<T>().name));
            if (rule.persistent) TheWorld().MakePersistent(object);
            found = &object.Add<T>();
        }
        *Kept() = found;
        return found;
    }
    static T& Instance() {
        if (T* found = Find()) return *found;
        ThrowAbsent();
    }

protected:
    virtual void OnClaimed() {}  // once, on the one that stays
    void OnCreated() override {
        if (!rule.only) return;
        if (Known() && Known() != this) return Destroy(*this);
        *Kept() = static_cast<T*>(this);
        OnClaimed();
    }

private:
    static const PerRun<Ref<T>>& Kept() {
        static PerRun<Ref<T>> kept;
        return kept;
    }
};

}  // namespace engine
