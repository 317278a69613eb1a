/*
 * Shows one tab of songs at a time and remembers the scroll position of each tab for the run.
 * RowsOf turns a tab and a category into a flat list of mixed rows: songs, level rewards, albums,
 * chart labels and a cross-promotion entry. Rebuild stores the tab, sets the toggles, replaces the
 * rows and scrolls to the start position, in that order, because the start position is searched in
 * the new rows. FillRow then matches each view with its kind of row. A position has to be saved
 * while type_ still names the tab it belongs to.
 */
#include "game/songlists/older/SongListViewFillter.h"

#include "engine/base/PerRun.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/charts/imported/LocalSong.h"
#include "game/charts/imported/LocalSongPack.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConst.h"
#include "game/config/tables/RewardTables.h"
#include "game/liveops/notices/CrossPromotionsManager.h"
#include "game/liveops/notices/NotificationsManager.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/commerce/ChartRankingManager.h"
#include "game/songlists/list/CellView.h"
#include "game/songlists/older/LocalSongPackHeader.h"
#include "game/songlists/older/LocalSongPackItem.h"
#include "game/songlists/older/SongPack.h"
#include "game/songlists/older/parts/ChartLabelRow.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/SongTypes.h"
#include "game/songs/packs/ConfigSongPack.h"

namespace game {

using namespace engine;

namespace {

using Tab = SongListTabType;

// Lets the static questions below be asked without a list at hand; it is empty until a list has
// been created.
const PerRun<Ref<SongListViewFillter>> lastCreated;

bool ListsLevels(Tab tab) { return tab == Tab::NORMAL || tab == Tab::SONGS; }

// Points into the variables of the run, so writing through it saves the position. Null means that
// the tab keeps none: nothing is saved and it starts at 0.
float* KeptPositionOf(Tab tab) {
    GameConst::Variables& kept = GameConst::OfRun();
    switch (tab) {
        case Tab::SONGS: return &kept.SONGLIST_SONGS_POS_Y;
        case Tab::NORMAL: return &kept.SONGLIST_NORMAL_POS_Y;
        case Tab::PREMIUM: return &kept.SONGLIST_PREMIUM_POS_Y;
        case Tab::FARIVOTE: return &kept.SONGLIST_FAVORITE_POS_Y;
        case Tab::CHART: return &kept.SONGLIST_EVENT_POS_Y;
        case Tab::ALBUM: return &kept.SONGLIST_ALBUM_POS_Y;
        default: return nullptr;
    }
}

// A reward follows the first song of its level. Of those that were claimed, only the latest few are kept.
void AddSongs(std::vector<OlderRow>& rows, const SongList& songs, bool withRewards) {
    PlayerDataService& player = PlayerDataService::Instance();
    const PlayerDataModel& profile = player.GetPlayerData();
    // A null table stands for both no rewards wanted and none configured, and the loop then adds
    // songs only.
    const ConfigLevelReward* rewards = withRewards ? ConfigManager::Instance().config_level_reward.get() : nullptr;
    const int firstKept = rewards ? rewards->GetIndexBycacheLevelItemRewardShow(profile.Level()) : 0;
    std::set<int> levels;
    for (int place = 0; const SongPtr& song : songs) {
        song->indexSong = ++place;
        rows.emplace_back(song);
        const int level = song->levelUnlock;
        // The insert comes last, so the set counts only levels that have a reward, and a later
        // song of the same level adds no second one.
        if (!rewards || place == 1 || !rewards->GetLevelRewardByLevel(level) || !levels.insert(level).second) continue;
        // With firstKept at 3, the first three reward levels appear only if unclaimed; from the
        // fourth on they appear in any state.
        if (std::ssize(levels) > firstKept || player.GetStateLevelReward(level) != RewardLevelState::Claimed)
            rows.emplace_back(LevelRewardDataInSongList{level});
    }
}

void AddAlbums(std::vector<OlderRow>& rows) {
    if (const std::shared_ptr<ConfigSongPack> packs = ConfigManager::Instance().configSongPack) {
        for (const auto& pack : packs->GetAllPacks()) {
            // Positions count from 1 in the rows as they stand, including packs already placed.
            // With 4 rows, position 5 appends the pack and position 6 leaves it out.
            if (pack->position >= 1 && pack->position - 1 <= std::ssize(rows))
                rows.emplace(rows.begin() + (pack->position - 1), pack);
        }
    }
    if (!LocalSong::IsActiveLocalSong()) return;
    const LocalSongPack::LocalSongPackData& own = LocalSong::LocalSongPackData();
    if (own.isExpanded) rows.insert(rows.begin(), own.songDataItems.begin(), own.songDataItems.end());
    // Inserted after the player's own songs, so that the header ends up above them. Both go in
    // front once the packs are placed, and so push these down.
    rows.emplace(rows.begin(), ItemSongType::LOCAL_SONG_PACK);
}

}  // namespace

bool SongListViewFillter::IsShown() { return *lastCreated && (*lastCreated)->Active(); }

bool SongListViewFillter::ShowsChart() { return *lastCreated && (*lastCreated)->type_ == Tab::CHART; }

std::vector<OlderRow> SongListViewFillter::RowsOf(Tab tab, SongListTabCategory category) {
    const std::shared_ptr<ConfigSongData> table = ConfigManager::Instance().configSongData();
    SongList songs = table ? table->GetSongListFilter(tab, static_cast<int>(category)) : SongList();
    // AddSongs dereferences each entry, so nulls must go first.
    std::erase(songs, nullptr);

    std::vector<OlderRow> rows;
    if (tab == Tab::CHART) rows.emplace_back(lblChartData{true});
    AddSongs(rows, songs, ListsLevels(tab));
    if (tab == Tab::ALBUM) AddAlbums(rows);
    if (tab == Tab::CHART) rows.emplace_back(lblChartData{false});
    if ((tab == Tab::FARIVOTE || tab == Tab::SONGS) && CrossPromotionsManager::CheckHaveCross())
        rows.emplace_back(ItemSongType::CROSS);
    return rows;
}

void SongListViewFillter::OnCreated() {
    *lastCreated = *this;
    // Subscribed once at creation, not at each enabling, hence the check: an inactive list ignores
    // the call and is rebuilt anyway when it is enabled.
    ChartRankingManager::Instance().onCallbackGetCharSong += {*this, [this] {
                                                                  if (Active()) UpdateSongsList();
                                                              }};
}

// Does not call the base version, which would build the rows at once; it connects here and builds
// them a frame later.
void SongListViewFillter::OnEnabled() {
    Connect();
    messages_.Add(MessageBusType::LogedIntoServer, {*this, [this](const Message&) {
                                                        // Clearing the flag lets the next list by levels
                                                        // jump to the player's level again, as the login may
                                                        // have changed it.
                                                        GameConst::OfRun().SONGLIST_FORCELEVEL = false;
                                                        UpdateSongsList();
                                                    }});
    for (const MessageBusType type : {MessageBusType::LocalSongDataChanged, MessageBusType::SongListChanged})
        messages_.Add(type, {*this, [this](const Message&) { UpdateSongsList(); }});
    if (!ChartRankingManager::Instance().data) ChartRankingManager::InitRankChart();
    const Tab last = GameConst::OfRun().SONGLIST_CHACHE_TAB;
    // A due tutorial overrides the remembered tab.
    type_ = last == Tab::NONE || IsTutorialDue() ? kDefaultTab : last;
    Start([this]() -> Routine {  // when the list knows how tall it is
        co_await NextFrame();
        Rebuild();
        if (IsTutorialDue()) StartTutorial();
    });
}

void SongListViewFillter::OnDisabled() {
    CachePosSongList();
    SongListView::OnDisabled();
}

void SongListViewFillter::CachePosSongList() {
    // An empty list has no position worth keeping, and saving it would overwrite the one from
    // before.
    if (!itemScrollList || itemScrollList->dataItem.empty()) return;
    if (float* kept = KeptPositionOf(type_)) *kept = itemScrollList->Position();
}

void SongListViewFillter::SetType(Tab tab) {
    if (tab == type_) return;
    // Must come before type_ changes, or the old tab's position would be stored under the new tab.
    CachePosSongList();
    type_ = tab;
    Rebuild();
    if (tab == Tab::PREMIUM && IsTutorialDue()) StartTutorial();
}

void SongListViewFillter::SetCategory(SongListTabCategory category) {
    // The exchange returns the old category, so the rows are rebuilt only on a real change.
    // Positions are kept by tab, not by category.
    if (std::exchange(category_, category) != category) UpdateSongsList();
}

bool SongListViewFillter::SetDefaultTab() {
    if (type_ == kDefaultTab) return false;
    SetType(kDefaultTab);
    return true;
}

// Rebuild reads back the position saved here, so a refresh leaves the list where the player had
// scrolled it.
void SongListViewFillter::UpdateSongsList() {
    CachePosSongList();
    Rebuild();
}

void SongListViewFillter::Rebuild() {
    GameConst::OfRun().SONGLIST_CHACHE_TAB = type_;
    for (const auto& [tab, toggle] : tabs) toggle->SetSilently(tab == type_);
    itemScrollList->dataItem = RowsOf(type_, category_);
    NotificationsManager::Instance().CheckNotifi(NotificationType::G1_levelUpReward);
    ShowRows(StartPosition());
}

// Once a run, a list by levels starts at the player's.
float SongListViewFillter::StartPosition() const {
    // The flag is touched only on a tab that lists levels, so opening another tab first does not
    // use up the jump.
    if (ListsLevels(type_) && !std::exchange(GameConst::OfRun().SONGLIST_FORCELEVEL, true)) {
        const int level = PlayerDataService::Instance().GetPlayerData().Level();
        const std::vector<OlderRow>& rows = itemScrollList->dataItem;
        // Takes the first song at or above the player's level: at level 12, with songs for 10, 11
        // and 14, the list starts at 14. If no song is that high, the kept position is used.
        const auto reached = std::ranges::find_if(rows, [level](const OlderRow& row) {
            const auto* song = std::get_if<SongPtr>(&row);
            return song && (*song)->levelUnlock >= level;
        });
        if (reached != rows.end()) return itemScrollList->TopOf(static_cast<std::size_t>(reached - rows.begin()));
    }
    const float* kept = KeptPositionOf(type_);
    return kept ? *kept : 0;
}

// Song views are tested first, then a reward by its row, then the other views by type. std::get
// throws if a view is paired with the wrong kind of row, so the list's choice of view must agree
// with the row. A view that fits no branch is left as it is.
void SongListViewFillter::FillRow(ItemInSongList& view, const OlderRow& row) {
    if (auto* song = dynamic_cast<SongItemView*>(&view)) {
        song->currentSongListTabCategory = category_;
        SongListView::FillRow(view, row);
    } else if (const auto* reward = std::get_if<LevelRewardDataInSongList>(&row)) {
        view.InitDataForGift(reward->levelFocus);
    } else if (auto* label = dynamic_cast<ChartLabelRow*>(&view)) {
        label->SetUp(std::get<lblChartData>(row));
    } else if (auto* pack = dynamic_cast<SongPack*>(&view)) {
        pack->expend = {*this, [this](SongPack& changed) {
                            itemScrollList->FollowSizeOf(changed.Index(), changed.DataPack()->state ? 0.24f : 0.3f);
                        }};
        pack->SetUp(std::get<SongPack::Pack>(row));
    } else if (auto* header = dynamic_cast<LocalSongPackHeader*>(&view)) {
        // The player's own songs are separate rows, present only while the header is expanded, so
        // a change needs the whole list rebuilt.
        header->OnExpandChanged = {this, &SongListViewFillter::UpdateSongsList};
        header->RefreshUI();
    } else if (auto* own = dynamic_cast<LocalSongPackItem*>(&view)) {
        own->Setup(std::get<LocalSong::Item>(row));
    }
}

}  // namespace game
