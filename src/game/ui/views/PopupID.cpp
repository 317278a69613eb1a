/*
 * Translates between view ids, their names and the scenes they stand for. NamesOf builds the table
 * of names out of POPUP_IDS, so that names and enumerators come from one list. ViewOf and SceneOf
 * are the two directions of one mapping: kViews holds the scenes whose view has the same name, and
 * RewardAdUIPopup, whose view is named differently, is handled by hand in both.
 */
#include "game/ui/views/PopupID.h"

#include "game/kit/utilities/Contains.h"

namespace game {
namespace {

// Scenes that are views of the same name.
// clang-format off
constexpr Scenes kViews[] = {
    Scenes::BattleRankingPromotePopup, Scenes::BattleRankingRewardPopup, Scenes::BattleRankingSeasonAvatarPopup,
    Scenes::BattleRankingSeasonEndedPopup, Scenes::BattleRankingSeasonRulePopup, Scenes::BattleRankingTutorial,
    Scenes::BoxEventCollecting, Scenes::ChooseLanguagePopUp, Scenes::CrossPromotionPopup, Scenes::DailyAchivement,
    Scenes::DailyLeaderBoard, Scenes::DailyRewardPopUp, Scenes::FeedbackPopup, Scenes::GiftPopUp,
    Scenes::LeaderboardPopup, Scenes::Loading, Scenes::LoginMessagePopup, Scenes::MergeSceneUI_2,
    Scenes::MessageBoxPopup, Scenes::MessageBoxPopupNew, Scenes::MessageOnlinePopup, Scenes::MessagePopup,
    Scenes::NewConflictDataPopup, Scenes::OnlineSelectSongPopup, Scenes::PasswordPopup, Scenes::ProfileOnlinePopup,
    Scenes::ProfilePopup, Scenes::RankingLeaderboardScreen, Scenes::ShopPopup, Scenes::SpecialThankPopup,
    Scenes::UserProfilerPopup, Scenes::InterstitialBreakPopup, Scenes::TournamentPopup,
    Scenes::TournamentRewardPopup, Scenes::TournamentInfoPopup, Scenes::QuestNoti, Scenes::QuestInfo,
    Scenes::OpenMissionGiftBox, Scenes::RewardTutorialSong, Scenes::NotificationsSettingPopup,
    Scenes::RewardSongPopup, Scenes::TutorialPopup, Scenes::RequireUpdatePopup, Scenes::SwitchModePopup,
    Scenes::KidModeProfilePopup, Scenes::RewardSongPopup2, Scenes::ATTConsentPromptPopup,
    Scenes::PerfectAreaSettingPopup, Scenes::PerfectAreaOnboardingPopup, Scenes::SyncMusicPopup,
    Scenes::ApprovalProcessPopup, Scenes::RewardCosmeticShop, Scenes::UserProfilePopUp, Scenes::EditUserProfilePopUp,
    Scenes::EditAvatarPopUp, Scenes::LeaderboardSortSelectionPopup, Scenes::RequestSongPopup,
    Scenes::ChallengePromotePopup, Scenes::LevelUpVFXPopup, Scenes::WeeklyChallengeRewardPopup,
    Scenes::RateMessagePopup,
};
// clang-format on

}  // namespace

engine::Table<engine::EnumName> NamesOf(PopupID) {
#define POPUP_ID(name, number) {#name, number},
    // Static, since the returned table is built from the address of this array and outlives the
    // call.
    static constexpr engine::EnumName names[] = {POPUP_IDS(POPUP_ID)};
#undef POPUP_ID
    return {names, std::size(names)};
}

std::string_view InfoPrefabs::NameOf(PopupID id) { return engine::TypeFor<PopupID>::Get().Name(static_cast<int>(id)); }

std::optional<PopupID> InfoPrefabs::Find(std::string_view name) {
    const std::optional<std::int64_t> value = engine::TypeFor<PopupID>::Get().Number(name);
    return value ? std::optional(static_cast<PopupID>(*value)) : std::nullopt;
}

std::optional<PopupID> InfoPrefabs::ViewOf(Scenes scene) {
    // The two names differ, so a search by name would miss this view; SceneOf has the same
    // exception.
    if (scene == Scenes::RewardAdUIPopup) return PopupID::RewardAdUIPopupNew;
    // A scene must be listed even if a view of its name exists; otherwise the answer is none.
    return Contains(kViews, scene) ? Find(engine::KeyToText(scene)) : std::nullopt;
}
std::optional<Scenes> InfoPrefabs::SceneOf(std::string_view viewName) {
    const std::optional<PopupID> view = Find(viewName);
    if (view == PopupID::RewardAdUIPopupNew) return Scenes::RewardAdUIPopup;
    // Runs each listed scene through ViewOf and compares the result with the view. An unknown name
    // is none here, and it matches nothing only as long as each scene in kViews has an id spelled
    // like it in POPUP_IDS; a scene listed without one would be found for unknown names.
    const auto found = std::ranges::find(kViews, view, &ViewOf);
    return found == std::end(kViews) ? std::nullopt : std::optional(*found);
}

}  // namespace game
