#pragma once

namespace game {

// Once the profile and the songs are there: begins the daily quests, and puts the popups that
// come by themselves into the queues of the home and result screens.
void StartRewards();

}  // namespace game
