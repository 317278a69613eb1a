#include "game/home/bars/TabButton.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/FeatureTrackers.h"
#include "game/app/SceneManager.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/abtest/AbTestNextEvolution.h"
#include "game/config/tables/RewardTables.h"
#include "game/home/HomeHelpers.h"
#include "game/home/bars/BottomBarSignals.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/rewards/shop/CosmeticShop.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

using Location = SceneLocationForAnalytics;

// What analytics is told of a tap on a tab. An empty member is not reported, and leaves the last value in force.
struct TabTracking {
    MergeSceneType tab;
    const char* playType;
    std::optional<SceneLocationForAnalytics> location;
    const char* placement;
    void (*alsoLog)();
};

constexpr TabTracking kTracking[] = {
    {MergeSceneType::SONGLIST, nullptr, {}, "home", nullptr},
    {MergeSceneType::LEADERBOARD, "leaderboard", Location::leaderboard, "leaderboard",
     &AnalyticsHelper::LogLeaderboardImpression},
    {MergeSceneType::DISCOVERY, "discovery", Location::discovery, "search", nullptr},
    {MergeSceneType::HOME, "home", Location::home, nullptr, nullptr},
    {MergeSceneType::COSMETIC_SHOP, nullptr, Location::shop, nullptr,
     &CosmeticShopEventTracking::LogBottomClickShopTab},
    {MergeSceneType::PROFILE, "profile", Location::profile, "profile", &AnalyticsHelper::LogProfileImpression},
    {MergeSceneType::BATTLE_MODE, "battle_mode", Location::battle_mode, "battle_mode",
     &AnalyticsHelper::LogBattleImpression},
};

}  // namespace

void TabButton::OnCreated() {
    always_.Add(MessageBusType::SetVisibilityBotBtn, {this, &TabButton::OnVisibilityMessage});
}

void TabButton::OnEnabled() {
    whileEnabled_.Add(MessageBusType::OnChangeSceneType, {this, &TabButton::OnSwitchSceneType});
    whileEnabled_.Add(MessageBusType::LockSongShard, {this, &TabButton::FromLockSongShard});
    whileEnabled_.Add(MessageBusType::ShowBotButtomNotification, {this, &TabButton::OnShowBotButtonNotification});
    if (_sceneType != MergeSceneType::COSMETIC_SHOP) return;
    for (const auto type : {MessageBusType::EquipRewardCosmetic, MessageBusType::PlayerDataSyncFinished})
        whileEnabled_.Add(type, {*this, [this](const Message&) { ShowGiftOfShop(); }});
    ShowGiftOfShop();
}

void TabButton::ShowGiftOfShop() const { ShowIfSet(_notificationObject, CosmeticShop::GiftToCome() != nullptr); }

void TabButton::OnClickBtn() {
    GoToTab(_sceneType);
    SetActive(true);
    AudioEffectManager::Instance().PlayTabChange();
    if (_sceneType == MergeSceneType::COSMETIC_SHOP && _notificationObject && _notificationObject->Active()) {
        if (const auto gift = CosmeticShop::GiftToCome())
            SV_Root::Instance().LoadPopup(PopupID::RewardCosmeticShop, gift);
    }
    if (_sceneType == MergeSceneType::DISCOVERY && AbTestNextEvolution::Current().isUsingSongShard) {
        MessageBus::Announce({MessageBusType::SongShardNotiEnable, true});
    }
    AnalyticBtnClick(_sceneType);
}

void TabButton::AnalyticBtnClick(MergeSceneType tab) const {
    const auto* row = std::ranges::find(kTracking, tab, &TabTracking::tab);
    if (row == std::end(kTracking)) return LogV2::LogError("Not yet define this bot click " + engine::KeyToText(tab));
    if (row->playType) GlobalService::Instance().CurrentSongPlayType = row->playType;
    if (row->location) SceneManager::Instance().SceneLocation = *row->location;
    if (row->placement) AnalyticsHelper::LogNormalAnalytic("bottom_click", "placement", row->placement);
    if (row->alsoLog) row->alsoLog();
}

void TabButton::OnVisibilityMessage(const Message& message) {
    const auto* pair = message.data.Find<std::vector<engine::Any>>();
    if (!pair || pair->size() != 2 || pair->front().Or(MergeSceneType::NONE) != _sceneType) return;
    SetActive(false);
    OnVisible(pair->back().Or(false));
}

void TabButton::FromLockSongShard(const Message& message) {
    if (message.data.Or(MergeSceneType::NONE) != _sceneType) return;
    AnalyticsHelper::LogSongShardClick();
    OnClickBtn();
}

void TabButton::OnShowBotButtonNotification(const Message& message) {
    const auto* dot = message.data.Find<BotItemNotificationData>();
    if (dot && dot->SceneType == _sceneType) ShowIfSet(_notificationObject, dot->Show);
}

}  // namespace game
