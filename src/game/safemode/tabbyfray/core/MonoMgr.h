#pragma once
#include "game/safemode/tabbyfray/core/Managers.h"

namespace game::tabbyfray {

// Lends the frame's steps, and a component to run routines on, to managers that are none.
class MonoMgr final : public SingletonAutoMono<MonoMgr> {
public:
    using Handler = engine::Delegate<void()>;
    engine::Event<> updateEvent, fixedUpdateEvent, lateUpdateEvent;

    void AddUpdateListener(const Handler& updateFun) { updateEvent += updateFun; }
    void RemoveUpdateListener(const Handler& updateFun) { updateEvent -= updateFun; }
    void AddFixedUpdateListener(const Handler& updateFun) { fixedUpdateEvent += updateFun; }
    void RemoveFixedUpdateListener(const Handler& updateFun) { fixedUpdateEvent -= updateFun; }
    void AddLateUpdateListener(const Handler& updateFun) { lateUpdateEvent += updateFun; }
    void RemoveLateUpdateListener(const Handler& updateFun) { lateUpdateEvent -= updateFun; }
    DESCRIBED(MonoMgr)

private:
    void OnFrame() override { updateEvent(); }
    void OnFixedStep() override { fixedUpdateEvent(); }
    void OnLateFrame() override { lateUpdateEvent(); }
};

}  // namespace game::tabbyfray
