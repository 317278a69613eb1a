/*
 * Gives each Object a slot in a table of life numbers, so that a Ref can tell whether its target
 * lives without touching it. When an object ends, the number of its slot goes up and older
 * references stop matching, even after the slot is reused.
 */
#include "engine/base/types/Ref.h"

namespace engine {
namespace {

// Lives::now points here until the first Object is made, so it is never null.
std::uint32_t noLives[1] = {1};

// Never freed: references in other statics are asked until the very end of the process.
std::vector<std::uint32_t>& LifeTable() {
    // Begins with one entry, which keeps slot 0 from being given out: a RawRef uses 0 for no
    // target.
    static auto& table = *new std::vector<std::uint32_t>{1};
    return table;
}
std::vector<std::uint32_t>& FreeSlots() {
    static auto& slots = *new std::vector<std::uint32_t>;
    return slots;
}

}  // namespace

constinit std::uint32_t* Lives::now = noLives;

Object::Object() {
    auto& lives = LifeTable();
    if (auto& free = FreeSlots(); !free.empty()) {
        slot_ = free.back();
        free.pop_back();
    } else {
        slot_ = static_cast<std::uint32_t>(lives.size());
        lives.push_back(1);
        // Growing may have moved the table.
        Lives::now = lives.data();
    }
    life_ = Lives::now[slot_];
}

Object::~Object() {
    EndReferences();
    FreeSlots().push_back(slot_);
}

void Object::EndReferences() {
    // Raises the number once, even when called by hand before the destructor calls it again.
    if (Lives::now[slot_] == life_) ++Lives::now[slot_];
}

AbsentReference::AbsentReference() : std::runtime_error("a reference was used after its target was gone") {}
void ThrowAbsent() { throw AbsentReference(); }

}  // namespace engine
