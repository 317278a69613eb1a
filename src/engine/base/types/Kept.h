#pragma once
#include "engine/base/PerRun.h"

namespace engine {

// Owns things that live until they are destroyed by hand or the run ends.
template <class T>
class Kept {
public:
    T& Add(T* one) { return *all_.emplace(one, std::unique_ptr<T>(one)).first->second; }
    void Drop(T& one) { all_.erase(&one); }
    const auto& All() const { return all_; }

private:
    std::unordered_map<const T*, std::unique_ptr<T>> all_;
};

}  // namespace engine
