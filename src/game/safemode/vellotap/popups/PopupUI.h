#pragma once
#include "game/kit/singletons/TheOnly.h"
#include "game/safemode/vellotap/popups/PopupWindow.h"

namespace game::vellotap {

// A popup that can be found by its kind: the first one that lives. UISupport makes them.
//
//     class PopupRevive final : public PopupUI<PopupRevive> { ... DESCRIBED(PopupRevive, btnConfirm) };
template <class T>
class PopupUI : public PopupWindow {
public:
    static T* instance() { return TheOnly<T>().Get(); }

protected:
    void OnCreated() override {
        if (haveInstance && !instance()) TheOnly<T>() = static_cast<T*>(this);
        PopupWindow::OnCreated();
    }
    void OnDestroyed() override {
        PopupWindow::OnDestroyed();
        if (instance() == this) TheOnly<T>() = nullptr;
    }
};

}  // namespace game::vellotap
