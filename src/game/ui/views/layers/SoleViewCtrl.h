#pragma once
#include "engine/scene/World.h"
#include "game/kit/logging/LogV2.h"
#include "game/ui/views/SV_Root.h"
#include "game/ui/views/layers/SVManager.h"

namespace game {

// A layer of which there is one: the first stays, a later one destroys itself.
template <class T, TypeView type>
class SoleViewCtrl : public SVManager {
public:
    static T* API() { return Registered()->Get(); }  // null without one
    static void Close() {                            // closes all views of this layer
        if (API()) SV_Root::Instance().CloseAllView(type);
    }

protected:
    void OnCreated() override {
        if (API()) {
            LogV2::LogError(Owner().name + " only one popup view system may exist");
            return engine::Destroy(*this);
        }
        *Registered() = static_cast<T*>(this);
        typeView = type;
    }

private:
    static const engine::PerRun<engine::Ref<T>>& Registered() {
        static engine::PerRun<engine::Ref<T>> api;
        return api;
    }
};

}  // namespace game
