#include "game/kit/signals/Listening.h"

namespace game {

void Listening::StopListening() {
    subscriptions_.Dispose();
    messages_.Clear();
}

}  // namespace game
