/*
 * Fills the social tab and answers its buttons. Remote settings decide which buttons show, and
 * each tap leads to a scene, a popup, a rewarded ad, a web link or the challenge overlay of the
 * tab host.
 */
#include "game/legacy/menus/MergeScene_Aug2_Op_3_4.h"

#include "game/ads/AdHelper.h"
#include "game/app/SceneManager.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/home/HomeHelpers.h"
#include "game/legacy/menus/MergeSceneUI.h"
#include "game/legacy/menus/OlderLayout.h"
#include "game/social/friends/LeaderBoardHome.h"
#include "platform/browser/Browser.h"

namespace game {
namespace {
const GameConfigFirebase& Remote() { return ConfigManager::Instance().GameConfigsFrb(); }
}  // namespace

void MergeScene_Aug2_Op_3_4::OnCreated() {
    ShowIfSet(appleMusicButton, Remote().showAppleMusicButton);
    // The settings buttons are hidden in the Op2 layout. This is decided once, on creation.
    for (const auto& button : btnSetting) button->SetActive(OlderLayout() != ABSceneThemesAug2::Op2);
}
void MergeScene_Aug2_Op_3_4::OnEnabled() {
    // Read again on each enabling, so changed remote values show when the tab comes back.
    ShowIfSet(event, Remote().isActivePopupEvent);
    ShowIfSet(dailyReward, Remote().isActiveDailyBonus);
    // The group stays while at least one of its two entries shows: with events on and the daily
    // bonus off it is visible with events alone.
    ShowIfSet(groupAllParent, Remote().isActivePopupEvent || Remote().isActiveDailyBonus);
    if (leaderBoard) leaderBoard->SetActive();
}

void MergeScene_Aug2_Op_3_4::PlayBattleModeTap() const { SceneManager::OpenScene(Scenes::MergeSceneUI_3); }
// Relies on a tab host having been created, since MergeSceneUI enters itself as the instance in
// OnCreated.
void MergeScene_Aug2_Op_3_4::ChallengeModeTap() const { MergeSceneUI::Instance()->OpenChallenge(); }
void MergeScene_Aug2_Op_3_4::FreeDiamondsTap() const {
    AdHelper::ShowRewardedVideoAds(TypeReward::Ruby, "Social tab", "DiamondSocial");
}
void MergeScene_Aug2_Op_3_4::ShowDailyReward() const { SceneManager::OpenPopup(Scenes::DailyRewardPopUp); }
void MergeScene_Aug2_Op_3_4::ShowEvents() const { SSSceneManager::Instance()->PopUp("EventNotificationsPopup"); }
void MergeScene_Aug2_Op_3_4::MoreGame() const { SceneManager::OpenPopup(Scenes::CrossPromotionPopup); }
void MergeScene_Aug2_Op_3_4::AppleMusic() const { platform::OpenUrl(Remote().appleMusicLink); }

}  // namespace game
