#pragma once

namespace game::tabbyfray {

void BackToMap();         // the home scene, with the map open
void ReplayLevel();       // starts the open level anew
void LeaveForSelector();  // opens the selector of small games, and ends all panels and sounds of this one

}  // namespace game::tabbyfray
