#pragma once
#include "engine/base/PerRun.h"
#include "game/safemode/vellotap/popups/PopupWindow.h"

namespace game::vellotap {

// A popup that can be found by its kind: the first one that lives. UISupport makes them.
//
//     class PopupRevive final : public PopupUI<PopupRevive> { ... DESCRIBED(PopupRevive, btnConfirm) };
template <class T>
class PopupUI : public PopupWindow {
public:
    static T* instance() { return Known()->Get(); }

protected:
    void OnCreated() override {
        if (haveInstance && !instance()) *Known() = static_cast<T*>(this);
        PopupWindow::OnCreated();
    }
    void OnDestroyed() override {
        PopupWindow::OnDestroyed();
        if (instance() == this) *Known() = nullptr;
    }

private:
    static const engine::PerRun<engine::Ref<T>>& Known() {
        static engine::PerRun<engine::Ref<T>> known;
        return known;
    }
};

}  // namespace game::vellotap
