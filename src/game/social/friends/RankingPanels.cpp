#include "game/social/friends/RankingPanels.h"

#include "engine/base/text/Format.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Preferences.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/list/VirtualList.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/prediction/OrvixAnalytics.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/home/list/ScrollViewTabHome.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/run/MultiplierSystem.h"
#include "game/social/friends/LevelRankingService.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/helpers/ObjectExtensions.h"
#include "game/ui/images/ImageFactory.h"
#include "game/ui/views/MessageBoxDataModel.h"
#include "game/ui/views/SV_Root.h"
#include "platform/browser/Browser.h"

namespace game {
namespace {

using LocalizationData::Get;

bool IsMultiplied() { return MultiplierSystem::Instance().IsUsingMultiplier(); }
bool IsFiltered() { return IsMultiplied() && GlobalService::Instance().isCurrentMultiplierOnly; }

RankingEntry OwnEntry(int rank, int value) {
    return {TheProfile().facebook_id, ShownName(), TheProfile().country, rank, ShownLevel(), value};
}

RankingEntry EntryOf(const OnePlayerRankingData& player, int rank) {
    return {player.id, player.name, player.country, rank, player.level, player.totalCrown};
}

RawDataUserShare ShareRowOf(const RankingEntry& entry, bool isScore) {
    return {entry.rank,
            entry.id,
            entry.name,
            isScore ? 0 : entry.value,
            isScore ? 0 : entry.level,
            isScore ? entry.value : 0};
}

}  // namespace

// --- a row

bool RankingEntry::IsOwn() const { return id == TheProfile().facebook_id; }

std::string RankingRow::ConvertNumToText(int num) {
    return num < 1'000'000 ? std::to_string(num) : std::to_string(num / 1'000'000) + "M";
}

void RankingRow::Show(const RankingEntry& entry) {
    const bool hasMedal = medal && entry.rank >= 1 && entry.rank <= std::ssize(medals);
    if (medal) medal->Owner().SetActive(hasMedal);
    if (hasMedal) medal->sprite = medals[static_cast<std::size_t>(entry.rank - 1)];
    if (entry.rank > 1000 && IsMultiplied()) Say(lbIndex, GlobalService::InterpolateRankToString(entry.rank));
    else Say(lbIndex, hasMedal ? "" : entry.rank < 1 ? "-" : ConvertNumToText(entry.rank));
    SayName(lbUserName, entry.name.empty() ? Get("social.unknown") : entry.name);
    Say(lbScore, engine::FormatNumber(entry.value, "N0"));
    Say(lbMultiplier, IsMultiplied() && entry.multiplier > 0 ? "×" + std::to_string(entry.multiplier) : "");

    const int earned = entry.crowns > 0 ? entry.crowns : entry.stars;
    Say(lbLv, earned > 0 ? "" : LevelText(entry.level));
    for (int place = 0; const auto& mark : marks) {
        mark->Owner().SetActive(earned > 0);
        mark->sprite = markSprites.at((entry.crowns > 0 ? 1u : 0u) + (place++ < earned ? 0u : 2u));
    }
    SetActiveIfNotNull(own, entry.IsOwn());
    flag_.ShowFlag(flagIcon, entry.country);
    if (entry.IsOwn()) avatar_.ShowAvatar(avatar, TheProfile().avatarId);
    else if (!entry.picture.empty() && avatar) avatar_.Show(avatar, ImageFactory::Load(entry.picture));
    else avatar_.ShowAccount(avatar, entry.id, 0.2);
}

// --- a panel

void RankingPanel::OnEnabled() {
    using enum MessageBusType;
    for (const MessageBusType type :
         {FinishSyncLevelRanking, FailSyncLevelRanking, FacebookLoginFailed, LogedIntoServer}) {
        messages_.Add(type, {*this, [this](const Message&) { Refresh(); }});
    }
    if (isLoadDue_) Refresh();
}

void RankingPanel::ChangeTab(LDTabType tab) {
    tab_ = tab;
    for (int index = 0; const auto& marker : tabs) marker->SetActive(index++ == static_cast<int>(tab));
    if (loading_.run) loading_.End();
    isLoadDue_ = !Active();  // a view gets its data before it is shown
    if (!isLoadDue_) loading_ = Start(Load());
}

engine::Routine RankingPanel::Load() {
    const LevelRankingService& service = LevelRankingService::Instance();
    const bool isFriends = tab_ == LDTabType::FRIENDS, asksToSignIn = isFriends && !IsSignedIn();
    Show({});
    Say(lbMess, "");
    SetActiveIfNotNull(loginObj, asksToSignIn);
    SetActiveIfNotNull(loadingObj, !asksToSignIn);
    if (!isFriends) Show(co_await Everybody());
    else if (asksToSignIn) co_return;
    else if (service.IsSyncFinish()) Show(Friends());
    else if (service.IsFailSyncData()) Show({.rows = {}, .failure = "312"});
}

void RankingPanel::Show(Ranking ranking) {
    shown_ = std::move(ranking);
    if (const auto own = std::ranges::find_if(shown_.rows, &RankingEntry::IsOwn); own != shown_.rows.end())
        shown_.own = *own;
    SetActiveIfNotNull(loadingObj, false);
    SetActiveIfNotNull(btnShare, shown_.own.has_value());
    Say(lbMess, shown_.failure ? Get(shown_.failure) : shown_.rows.empty() ? Get("126") : "");
    meRanking->Owner().SetActive(shown_.own.has_value());
    if (shown_.own) meRanking->Show(*shown_.own);
    engine::RectBox& list = engine::RectBox::Need(listView->Owner());
    const float room = shown_.own ? engine::RectBox::Need(meRanking->Owner()).OffsetMax().y : 0;
    list.SetOffsets({list.OffsetMin().x, room}, list.OffsetMax());
    listView->Show(static_cast<int>(shown_.rows.size()),
                   {*this, [this](engine::VirtualList& list, int index) {
                        engine::ListCell& cell = list.Take();
                        cell.Owner().Get<RankingRow>()->Show(shown_.rows.at(static_cast<std::size_t>(index)));
                        return &cell;
                    }});
}

// A player who is not among the rows comes after them.
void RankingPanel::ShareScreenshot() const {
    if (!shown_.own || shown_.rows.empty()) return SocialPost::Instance().ShowpopUpResultShare("404");
    ShareDataRepones share = NewShare(tab_);
    std::vector<RawDataUserShare> rows;
    for (const RankingEntry& entry : shown_.rows) rows.push_back(ShareRowOf(entry, share.songName.has_value()));
    const auto own =
        static_cast<std::size_t>(std::ranges::find_if(shown_.rows, &RankingEntry::IsOwn) - shown_.rows.begin());
    if (own == rows.size()) rows.push_back(ShareRowOf(*shown_.own, share.songName.has_value()));
    share.TakeRowsAround(rows, own);
    if (tab_ == LDTabType::FRIENDS && !share.songName) share.totalFriends = static_cast<int>(rows.size());
    SocialPost::Instance().ShareScreenshot(std::move(share));
}

// --- of a song

void SongLevelRanking::OnSet(SongPtr song) {
    currSongModel = std::move(song);
    SayName(lbNameSong, currSongModel->songName);
    if (filter) filter->Owner().SetActive(IsMultiplied());
    if (filter) filter->SetActive(IsFiltered());
    TabGlobal();
}

void SongLevelRanking::ToggleCurrentMultiplier() {
    GlobalService::Instance().isCurrentMultiplierOnly = !IsFiltered();
    if (filter) filter->SetActive(IsFiltered());
    Refresh();
}

RankingPanel::Ranking SongLevelRanking::Friends() const {
    AllSongRanking& all = LevelRankingService::Instance().infoAllSong;
    const std::string& key = currSongModel->GetCorrectSongId();
    Ranking ranking;
    int rank = 0;
    for (const InfoPlayerInSong& player :
         IsFiltered() ? all.GetListPlayerBySongIdWithCurMult(key) : all.GetListPlayerBySongId(key)) {
        ranking.rows.push_back({player.player_id, player.player_name, player.country, ++rank, player.level,
                                IsMultiplied() ? std::max(player.score, player.scoreMult) : player.score, player.star,
                                player.crown, player.multiplier});
    }
    return ranking;
}

engine::Task<RankingPanel::Ranking> SongLevelRanking::Everybody() const {
    OrvixAnalytics::SetLeadboardSong_click();
    AnalyticsHelper::LogNormalAnalytic("LeadboardSong_click");
    const auto record = TheProfile().GetPlayerSongData(currSongModel->GetCorrectSongId());
    const int highScore = record ? std::max({0, record->score, IsMultiplied() ? record->scoreMult : 0}) : 0;
    const auto answer = co_await LevelRankingService::Instance().FetchGlobalLeaderboard(
        currSongModel->id, currSongModel->zrmID, highScore, !IsMultiplied() || IsFiltered());
    if (!answer) co_return Ranking{.rows = {}, .failure = "127"};
    Ranking ranking;
    for (const UserGlobalBySong& player : answer->data) {
        ranking.rows.push_back({player.facebook_id, player.facebook_name, player.country, player.rank, player.level,
                                player.score, 0, 0, std::max(1, player.multiplier)});
    }
    if (answer->index_me != -1) ranking.own = OwnEntry(answer->index_me, highScore);
    co_return ranking;
}

ShareDataRepones SongLevelRanking::NewShare(LDTabType tab) const {
    using enum TYPESCENESHARE;
    ShareDataRepones share(tab == LDTabType::FRIENDS ? friendSongLeaderboard : globalSongLeaderboard);
    share.songName = currSongModel->songName;
    return share;
}

// --- of crowns

RankingPanel::Ranking GlobalLeaderBoard_UI::Friends() const {
    Ranking ranking;
    for (int rank = 0;
         const OnePlayerRankingData& player : LevelRankingService::Instance().infoAllSong.GetDescFriendList()) {
        ranking.rows.push_back(EntryOf(player, ++rank));
    }
    return ranking;
}

engine::Task<RankingPanel::Ranking> GlobalLeaderBoard_UI::Everybody() const {
    constexpr int kRows = 100;
    engine::ThePreferences().SetInt("VIEW_LEADERBOARD", 0);
    const auto page = co_await LevelRankingService::Instance().GetGlobalRankingData(false, kRows, 0);
    if (!page) co_return Ranking{.rows = {}, .failure = "127"};
    LevelRankingService::Instance().GetGlobalRankingData(true, kRows, 0);  // for the next visit
    Ranking ranking{{}, OwnEntry(page->index_me, TheProfile().GetTotalCrown())};
    for (int rank = 0; const GlobalRankingPlayer& player : page->data) {
        ranking.rows.push_back(
            {player.user_id, player.user_name, player.country, ++rank, player.level, player.total_crown});
    }
    co_return ranking;
}

ShareDataRepones GlobalLeaderBoard_UI::NewShare(LDTabType tab) const {
    using enum TYPESCENESHARE;
    return ShareDataRepones(tab == LDTabType::FRIENDS ? friendLeaderboard : globalLeaderboard);
}

void GlobalLeaderBoard_UI::GoToFanPage() const {
    engine::ThePreferences().SetInt("DidClickedLikeFanpageButton", 1);
    platform::OpenUrl(ConfigManager::Instance().GameConfigsFrb().FAN_PAGE_URL);
}

// --- their screen

void LeaderboardPopup::OnSet(const engine::Any& given) {
    ConfigManager::Instance().IsOpenUserProfile = true;
    const SongPtr song = given.Or(SongPtr());
    SongDataCtrl->Owner().SetActive(song != nullptr);
    GlobalDataCtrl->Owner().SetActive(!song);
    if (song) SongDataCtrl->OnSet(song);
    else GlobalDataCtrl->TabFriend();
    SetActiveIfNotNull(reloadFriendBtn, IsSignedIn());
    messages_.Clear();
    messages_.Add(MessageBusType::LogedIntoServer,
                  {*this, [this](const Message&) { SetActiveIfNotNull(reloadFriendBtn, true); }});
}

void LeaderboardPopup::OnClose() {
    SVView::OnClose();
    ConfigManager::Instance().IsOpenUserProfile = false;
    MessageBus::Announce({MessageBusType::OnShowMergeSceneUI, {}});
}

void LeaderboardPopup::RetryFriendList() {
    const auto reload = [] {
        SceneManager::SetLoadingVisible(true);
        LevelRankingService::Instance().RetryInitFriendData().Then([] {
            SceneManager::SetLoadingVisible(false);
            if (LevelRankingService::Instance().IsFailSyncData()) Tell(Get("325"), Get("312"));
        });
    };
    SV_Root::Instance().LoadPopup(PopupID::MessageBoxPopupNew,
                                  MessageBoxDataModel(Get("social.reloadText"), Get("social.reload"), reload,
                                                      Get("social.cancel"), {}, Get("325")),
                                  false);
}

// --- a friend was passed

void DefeatFriendPopupController::OnSet(const engine::Any& given) {
    const auto* passed = given.Find<OnePlayerRankingData>();
    if (!passed) return OnClose();
    const int rank = LevelRankingService::Instance().infoAllSong.GetMeRankInFriendLeaderBoard();
    rows_ = {OwnEntry(rank, TheProfile().GetTotalCrown()), EntryOf(*passed, rank + 1)};
    me->Show(rows_[0]);
    beaten->Show(rows_[1]);
}

void DefeatFriendPopupController::OnViewClick() {
    OnClose();
    SV_Root::Instance().LoadScreen(PopupID::LeaderboardPopup);
}

void DefeatFriendPopupController::OnShareClick() const {
    if (rows_.empty()) return;
    ShareDataRepones share(TYPESCENESHARE::rankUp);
    share.TakeRowsAround({ShareRowOf(rows_[0], false), ShareRowOf(rows_[1], false)}, 0);
    share.rawDataUser.pop_back();  // this picture has two rows
    SocialPost::Instance().ShareScreenshot(std::move(share));
}

}  // namespace game
