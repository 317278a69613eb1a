#pragma once

namespace game::tabbyfray {

void BackToMap();         // the home scene, with the map open
void ReplayLevel();       // from its start
void LeaveForSelector();  // of all small games; nothing of this one is seen or heard there

}  // namespace game::tabbyfray
