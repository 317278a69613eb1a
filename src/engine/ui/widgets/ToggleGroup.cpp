/*
 * Lists the toggles that Toggle enters and removes, and finds the first lit one.
 */
#include "engine/ui/widgets/ToggleGroup.h"

#include "engine/ui/widgets/Toggle.h"

namespace engine {

std::vector<Toggle*> ToggleGroup::All() const {
    std::vector<Toggle*> all;
    for (const Ref<Toggle>& toggle : toggles_) {
        // A Ref whose toggle is gone is passed over.
        if (toggle) all.push_back(toggle.Get());
    }
    return all;
}
Toggle* ToggleGroup::Lit() const {
    for (Toggle* toggle : All()) {
        if (toggle->IsOn()) return toggle;
    }
    return nullptr;
}

}  // namespace engine
