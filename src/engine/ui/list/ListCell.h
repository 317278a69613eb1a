#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {

class VirtualList;

// What a VirtualList knows of one of its cells. A cell may bring a component derived from this; others get a plain one.
class ListCell : public Component {
public:
    std::string kind;                     // cells of one kind are used again for each other; empty: the template's name
    int Index() const { return index_; }  // of what it shows; -1 while it waits in its pool
    bool IsNew() const { return new_; }   // it is filled for the first time
    VirtualList* List() const { return list_.Get(); }
    Vec2 Natural() const { return natural_; }  // the size of its template
    DESCRIBED(ListCell, kind)

private:
    friend class VirtualList;
    int index_ = -1;
    bool new_ = true;
    Vec2 natural_{0};
    Ref<VirtualList> list_;
};

}  // namespace engine
