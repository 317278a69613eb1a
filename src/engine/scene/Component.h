#pragma once
#include "engine/base/events/Event.h"
#include "engine/time/Task.h"

namespace engine {

class Entity;
class IPlacement;
class World;
struct Contact;

#define ENGINE_HOOKS(m)                                                                                             \
    m(Created) m(Enabled) m(FirstFrame) m(FixedStep) m(Frame) m(LateFrame) m(Disabled) m(Destroyed) m(ContactEnter) \
        m(ContactStay) m(ContactExit) m(AppPaused) m(AppResumed) m(AppFocused) m(AppQuit) m(DeveloperGui)
enum class HookNumber : std::uint8_t {
#define ENGINE_HOOK(Name) Name,
    ENGINE_HOOKS(ENGINE_HOOK)
#undef ENGINE_HOOK
};
enum Hook : std::uint32_t {
#define ENGINE_HOOK(Name) Name##Hook = 1u << static_cast<unsigned>(HookNumber::Name),
    ENGINE_HOOKS(ENGINE_HOOK)
#undef ENGINE_HOOK
        StepHooks = FrameHook | FixedStepHook | LateFrameHook,
    AppHooks = AppPausedHook | AppResumedHook | AppFocusedHook | AppQuitHook | DeveloperGuiHook,
};

// A piece of behaviour on an entity. Overrides the hooks it needs; one that nobody overrides costs nothing.
// A class that wants to be created before others says `static constexpr int kCreationOrder = -5000;`.
class Component : public Object {
public:
    ~Component() override;
    engine::Entity& Owner() const { return *entity_; }
    World& GetWorld() const;
    const Type& GetType() const { return *type_; }

    bool Enabled() const { return enabled_; }  // its own switch
    void SetEnabled(bool on);
    bool Active() const { return on_; }  // switched on, and its object active in the hierarchy

    // A routine ends when its component is deactivated, a step only when it is destroyed.
    Started Start(Routine routine);
    Started StartStep(Routine routine);
    template <class F>
        requires std::is_invocable_r_v<Routine, F&>
    Started Start(F function) {
        return Start(KeepAlive(std::move(function)));
    }
    void EndRoutines();
    RunList& Runs() { return runs_; }  // its tasks end with it
    // Cancelled when the component is destroyed; to hand to those who work for it.
    CancelToken LifeToken();

protected:
    friend struct Access;
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    virtual void OnFirstFrame() {}
    virtual void OnFixedStep() {}
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}
    virtual void OnContactEnter(const Contact&) {}
    virtual void OnContactStay(const Contact&) {}
    virtual void OnContactExit(const Contact&) {}
    virtual void OnAppPaused() {}
    virtual void OnAppResumed() {}
    virtual void OnAppFocused(bool) {}
    virtual void OnAppQuit() {}
    virtual void OnDeveloperGui() {}
    virtual IPlacement* AsPlacement() { return nullptr; }  // when it decides where its object is
    DESCRIBED(Component, (Enabled, Sets(&Component::SetEnabled), "enabled"))

private:
    friend class World;
    friend class Entity;
    bool Over() const { return runs_.closed; }  // its end has begun
    template <class F>
    static Routine KeepAlive(F function) {  // a lambda's captures live as long as its routine
        co_await function();
    }
    engine::Entity* entity_ = nullptr;
    const Type* type_ = nullptr;
    RunList runs_;
    std::uint32_t turn_ = 0;  // raised whenever it goes on or off: what was queued before is void
    bool enabled_ = true, created_ = false, on_ = false, started_ = false;
    bool hasLifeToken_ = false;
};

// A hook counts when it is no longer the base's own, which its class tells.
template <class T>
std::uint32_t Access::Hooks() {
    std::uint32_t hooks = 0;
#define ENGINE_HOOK(Name) \
    if (!std::is_same_v<decltype(&T::On##Name), decltype(&Component::On##Name)>) hooks |= Name##Hook;
    ENGINE_HOOKS(ENGINE_HOOK)
#undef ENGINE_HOOK
    return hooks;
}

}  // namespace engine
