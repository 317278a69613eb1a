#pragma once
#include <mutex>

#include "game/safemode/vellotap/kit/Singleton.h"

namespace game::vellotap {

// Takes work from any thread, to be done in one of the phases of the next frame. What is handed in meanwhile waits.
// Unused in the game.
class PhaseThread final : public Singleton<PhaseThread> {
public:
    using Action = std::function<void()>;
    static void executeInUpdate(Action action);
    static void executeInLateUpdate(Action action);
    static void executeInFixedUpdate(Action action);
    static void executeCoroutine(std::function<engine::Routine()> routine);  // runs it on the registered component
    DESCRIBED(PhaseThread)

private:
    void OnFrame() override;
    void OnLateFrame() override;
    void OnFixedStep() override;
    void OnDisabled() override {
        if (instance() == this) Forget();
    }
};

}  // namespace game::vellotap
