/*
 * Fills a scrolling list with the songs of one category or with the favourites, and handles the
 * taps on its rows. Enabling connects the callbacks first and then builds the row data; FillRow
 * later binds an entry to a visible row and routes its clicks back here. A purchase refreshes the
 * row in place without rebuilding the list. While the stored tutorial flag is 1, the list can also
 * scroll to a cheapest unowned song and point at its buy button, which needs the row data to be
 * built already.
 */
#include "game/songlists/older/SongListView.h"

#include "engine/files/Preferences.h"
#include "engine/ui/list/ListCell.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/screens/Scenes.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/Catalogue.h"
#include "game/songlists/StoragePermission.h"
#include "game/songlists/commerce/SongpurchasedPopup.h"
#include "game/songlists/list/CellView.h"
#include "game/songlists/older/ForceTutorialUI.h"
#include "game/songlists/older/SongItemView.h"
#include "game/songlists/older/SongListViewFillter.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {

using namespace engine;

// Runs at each enabling, since OnDisabled clears the subscriptions. Subclasses that replace
// OnEnabled must call it themselves.
void SongListView::Connect() {
    itemScrollList->onInitializeItemRef = {this, &SongListView::FillRow};
    messages_.Add(MessageBusType::ResetSongsList, {*this, [this](const Message&) {
                                                       if (ShowsFavorites()) Start(UpdateSoon());
                                                   }});
}

void SongListView::OnEnabled() {
    Connect();
    UpdateSongsList();
    if (IsTutorialDue() && indexCategory == 1) StartTutorial();
}

Routine SongListView::UpdateSoon() {
    co_await Seconds(0.5);  // the heart is seen to empty first
    UpdateSongsList();
}

void SongListView::UpdateSongsList() {
    // Returns before the rows are cleared, so a list without a category keeps what it had.
    if (indexCategory < 0) return LogV2::LogError("A song list has no category.");
    const PlayerDataModel& profile = PlayerDataService::Instance().GetPlayerData();
    std::vector<OlderRow>& rows = itemScrollList->dataItem;
    rows.clear();
    for (const SongPtr& song : CatalogueSongs()) {
        if (ShowsFavorites() ? !profile.IsFavorite(song->GetCorrectSongId()) : song->Category != indexCategory)
            continue;
        rows.emplace_back(song);
        // The number is stored in the song, counting from 1, and FillRow reads it from there.
        // Another list that numbers the same song overwrites it.
        song->indexSong = static_cast<int>(rows.size());
    }
    ShowRows(itemScrollList->Position());
}

void SongListView::ShowRows(float position) {
    starter_.Arm();
    itemScrollList->loadDataByPos(position);
}

void SongListView::FillRow(ItemInSongList& view, const OlderRow& row) {
    auto* songRow = dynamic_cast<SongItemView*>(&view);
    const auto* song = std::get_if<SongPtr>(&row);
    // Leaves the view untouched when it is no song row or the entry holds something other than a
    // song.
    if (!songRow || !song) return;
    songRow->OnSongSelected = {this, &SongListView::OnSongItemClicked};
    songRow->OnTryToBuySong = {this, &SongListView::OnTryToBuySong};
    songRow->isInFavorites = ShowsFavorites();
    songRow->Show(*song, (*song)->indexSong);
}

void SongListView::RefreshScreenView() {
    for (ListCell* cell : itemScrollList->List().Shown()) {
        if (auto* row = dynamic_cast<SongItemView*>(cell)) row->RefreshItemView();
    }
}

void SongListView::OnSongItemClicked(const SongPtr& song) {
    AfterStoragePermission({*this, [this, song] { starter_.Start(song); }});
}

void SongListView::OnTryToBuySong(SongItemView& row) {
    const SongPtr song = row.Model();
    // The exchange runs only for a song that costs diamonds, so trying to buy any other song
    // leaves the tutorial on. For a diamond song the tutorial ends here, even if the purchase then
    // fails.
    const bool isLed = SongSales::CostsDiamonds(*song) && std::exchange(tutorialmode_, false);
    if (isLed && pointer) pointer->SetPosPointTutorial({}, 0);
    // In the tutorial, a player who cannot pay is stopped before Buy is called; otherwise Buy
    // decides.
    if (isLed && !SongSales::CanAfford(*song)) return;
    using enum SongSales::Place;
    if (!SongSales::Buy(*song, SongListViewFillter::ShowsChart() ? ChartList : SongList)) return;
    row.RefreshItemView();
    row.SetAnimBtnPlay(true);
    if (!isLed) return;
    SceneManager::CloseAllPopup();
    SceneManager::OpenPopup(Scenes::SongPurchasedPopup, song);
}

bool SongListView::IsTutorialDue() {
    Preferences& preferences = ThePreferences();
    return preferences.Int(TUTORIAL_BUY_PREMIUM_SONG, -1) == 1;
}

void SongListView::StartTutorial() {
    tutorialmode_ = true;
    LogV2::Log("TutorialStep(2)");
    TutorialStep(2);
}

std::size_t SongListView::GetIndexPremiumSong() {
    const std::shared_ptr<ConfigSongData> table = ConfigManager::Instance().configSongData();
    if (!table) return 0;
    const int cheapest = table->GetMinimumPriceSong();
    PlayerDataService& player = PlayerDataService::Instance();
    // Raises the balance to the price but never lowers it: with a cheapest price of 50, 30 rubies
    // become 50 and 80 stay 80. This happens before a matching row is looked for.
    if (player.GetRuby() < cheapest) player.GetPlayerData().SetRuby(cheapest);
    const std::vector<OlderRow>& rows = itemScrollList->dataItem;
    for (std::size_t i = 0; i < rows.size(); ++i) {
        const auto* song = std::get_if<SongPtr>(&rows[i]);
        if (song && (*song)->priceRuby == cheapest && !player.IsSongPurchased((*song)->IdToString())) return i;
    }
    // 0 also stands for no match, so the caller must check the row it gets.
    return 0;
}

void SongListView::TutorialStep(int step) {
    if (step == 1 && pointer) pointer->SetPosPointTutorial(Owner().Position(), 1);
    if (step == 2) Start(PointAtPremiumSong());
}

Routine SongListView::PointAtPremiumSong() {
    const std::size_t index = GetIndexPremiumSong();
    itemScrollList->loadDataByPos(itemScrollList->TopOf(index));
    // The row is looked up only after the frame in which the list was told to load around it.
    co_await EndOfFrame();
    const auto* row = dynamic_cast<SongItemView*>(itemScrollList->List().At(static_cast<int>(index)));
    // Covers the fallback index 0 as well: if that row is no song, or has no active buy button,
    // the tutorial ends instead of pointing at it.
    if (row && row->btnBuySong->Active()) {
        if (pointer) pointer->SetPosPointTutorial(row->btnBuySong->Position(), 2);
    } else {
        tutorialmode_ = false;
        EndPremiumSongTutorial();
    }
}

}  // namespace game
