#include "engine/base/PerRun.h"

namespace engine {
namespace {
struct Made {
    void** value;
    void (*drop)(void*);
};
std::vector<Made>& AllMade() {
    static std::vector<Made> made;
    return made;
}
}  // namespace

void* PerRunBase::Get(Make make, Drop drop) const {
    void* value = make();  // may itself use others, which then outlive it
    if (value_) {          // or even this one, from its constructor
        drop(value);
        return value_;
    }
    value_ = value;
    AllMade().push_back({&value_, drop});
    return value_;
}

void PerRunBase::EndRun() {
    while (!AllMade().empty()) {
        const Made last = AllMade().back();
        AllMade().pop_back();
        void* value = *last.value;
        last.drop(value);
        *last.value = nullptr;
    }
}

}  // namespace engine
