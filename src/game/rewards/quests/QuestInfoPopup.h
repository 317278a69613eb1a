#pragma once

namespace game {

// The popup that explains missions; its content is data.
struct QuestInfoPopup {
    static void Show();
};

}  // namespace game
