#pragma once
#include "engine/base/DateTime.h"
#include "game/kit/screens/MergeSceneType.h"

namespace game {

// The tabs whose buttons the bottom bar shows.
struct SetupBottomBarSignal {
    std::vector<MergeSceneType> botItems;
};

// The data of the message ShowBotButtomNotification: the dot on a tab's button.
struct BotItemNotificationData {
    MergeSceneType SceneType = MergeSceneType::NONE;
    bool Show = false;
};

// A signal: the countdown on a tab's button.
struct BotItemTimerNotification {
    MergeSceneType SceneType = MergeSceneType::NONE;
    engine::TimeSpan TimeSpan;
    bool IsLockedState = false;
};

}  // namespace game
