#include "game/ui/parts/Amounts.h"

#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"

namespace game {

void ShowAmount(engine::Label& label, int amount) { label.text = engine::FormatNumber(amount, "N0"); }

engine::TweenOf<int> CountAmount(engine::Label& label, int from, int to, double seconds) {
    return {label, [from] { return from; }, [&label](const int& now) { ShowAmount(label, now); }, to, seconds};
}

}  // namespace game
