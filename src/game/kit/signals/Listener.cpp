#include "game/kit/signals/Listener.h"

namespace game {

void Listener::StopListening() {
    subscriptions_.Dispose();
    messages_.Clear();
}

}  // namespace game
