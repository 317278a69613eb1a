#include "game/home/bars/BtnMenuKpop.h"

#include "engine/files/Preferences.h"
#include "game/config/features/FeatureConfig.h"
#include "game/home/bars/BottomBarSignals.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/screens/MergeSceneType.h"

namespace game {

void BtnMenuKpop::OnEnabled() {
    TabButton::OnEnabled();
    if (engine::ThePreferences().Bool("UGUI_BATTLE_FIRST_SHOW_KEY") ||
        !Singleton::FeatureConfig().SongChallengeConfig.IsEnabled())
        return;
    MessageBus::Announce(
        {MessageBusType::ShowBotButtomNotification, BotItemNotificationData{MergeSceneType::BATTLE_MODE, true}});
}

}  // namespace game
