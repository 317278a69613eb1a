#include "engine/ui/widgets/Button.h"

namespace engine {

void Button::Click() {
    if (Usable()) clicked();
}

}  // namespace engine
