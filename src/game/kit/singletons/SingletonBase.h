#pragma once
#include <mutex>

#include "engine/base/PerRun.h"

namespace game {

// A plain object of which there is one, made when it is first asked for, from whichever thread. Disposed of, it makes
// room for a new one.
template <class T>
class SingletonBase {
public:
    static T& Instance() {
        const std::scoped_lock lock(Door());
        std::shared_ptr<T>& one = *One();
        if (!one) {
            one = std::make_shared<T>();
            static_cast<SingletonBase&>(*one).OnInstantiate();
        }
        return *one;
    }
    virtual ~SingletonBase() = default;
    void Dispose() {
        if (std::exchange(isDisposed_, true)) return;
        OnDispose();
        std::shared_ptr<T> last;  // destroyed after the lock is released, as its destructor may ask for others
        const std::scoped_lock lock(Door());
        last = std::exchange(*One(), nullptr);
    }

protected:
    virtual void OnInstantiate() {}
    virtual void OnDispose() {}

private:
    static std::recursive_mutex& Door() {
        static std::recursive_mutex door;
        return door;
    }
    static const engine::PerRun<std::shared_ptr<T>>& One() {
        static engine::PerRun<std::shared_ptr<T>> one;
        return one;
    }
    bool isDisposed_ = false;
};

}  // namespace game
