#pragma once
#include "engine/base/Prelude.h"

namespace engine {

// A function handed down for the time of one call: no copy, no allocation.
template <class Signature>
class FunctionRef;
template <class R, class... A>
class FunctionRef<R(A...)> {
public:
    template <class F>
        requires(!std::is_same_v<std::remove_cvref_t<F>, FunctionRef> && std::is_invocable_r_v<R, F&, A...>)
    FunctionRef(F&& function)
        : self_(const_cast<void*>(static_cast<const void*>(&function))), call_([](void* self, A... a) -> R {
              return (*static_cast<std::remove_reference_t<F>*>(self))(static_cast<A&&>(a)...);
          }) {}
    R operator()(A... a) const { return call_(self_, static_cast<A&&>(a)...); }

private:
    void* self_;
    R (*call_)(void*, A...);
};

}  // namespace engine
