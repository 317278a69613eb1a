// The rows around a result's suggestions, and how their list scrolls.
#include "engine/motion/Sequence.h"
#include "engine/ui/UiTweens.h"
#include "game/config/abtest/ABTestManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/SongFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/songrace/entry/RaceCards.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/result/list/ResultSuggestSong.h"
#include "game/songlists/SongListSignals.h"
#include "game/songlists/card/SongCardUGUI.h"

namespace game {

using namespace engine;

namespace {

constexpr double kSnap = 0.25;  // seconds
constexpr float kBelowTopGroup = 5;

CellPtr PackBanner() { return std::make_shared<DataCellSong>(nullptr, TypeCell::SongPackRewardBanner); }

bool IsPackOffered() {
    PlayerDataService& player = PlayerDataService::Instance();
    return Singleton::FeatureConfig().SongPackReward.IsEnabled() && player.IsUserInOfferSongPackReward() &&
           player.CanOfferSongPackReward();
}

}  // namespace

// A row of a kind that the list has no template for is left out.
void ResultSuggestSong::Insert(std::size_t index, CellPtr row) {
    if (index > rows_.size() || !songListScrollerController->GetCellInfo(row->Type)) return;
    rows_.insert(rows_.begin() + static_cast<std::ptrdiff_t>(index), std::move(row));
}

// The race's card stands before the songs, but after the row that asks for the song of the day.
void ResultSuggestSong::InitSongRaceBanner() {
    const TypeCell kind = RaceCardKind(resolver_->TryResolve<ISongRaceManager>());
    if (kind == TypeCell::Empty) return;
    const bool asksFirst = !rows_.empty() && rows_.front()->Type == TypeCell::SOTDBanner;
    Insert(asksFirst ? 1 : 0, std::make_shared<DataCellSong>(nullptr, kind));
}

void ResultSuggestSong::AddTutorialCell() {
    const auto [isOn, tutorial] = Singleton::FeatureConfig().TutorialConfig.FetchConfigs();
    const bool countsDown = isOn && tutorial.AutoPlayNextSong;
    Insert(0, std::make_shared<BaseCellData>(countsDown ? TypeCell::AutoPlayNextSongTimer
                                                        : TypeCell::TutorialSongListText));
}

// One header row keeps room for the top group, and in a long list also for what stood above the list before.
void ResultSuggestSong::RefreshSongData() {
    constexpr std::size_t kPackAt = 3;
    if (ABTestManager::ABTestNextEvolution().isUsingResultScreen) Insert(0, PackBanner());
    if (IsPackOffered() && rows_.size() > kPackAt) Insert(kPackAt, PackBanner());

    if (IsSupportLongScroll() && !isInit_ && headerPrefab) {
        RectBox& frame = RectBox::Need(songListScrollerController->Owner());
        headerPrefab->SetSizeDelta({0, std::abs(frame.OffsetMax().y)});
        frame.SetOffsets(frame.OffsetMin(), Vec2(0));
    }
    FitHeader();
    Insert(0, std::make_shared<BaseCellData>(TypeCell::Header));

    songListScrollerController->SetData(rows_, false);
    isInit_ = true;
    signalBus_->Fire(ResultNextSongSignal{firstSong_});
}

void ResultSuggestSong::FitHeader() {
    HeaderSizeY = _topGroupRect->Height() + kBelowTopGroup;
    if (_eventProgressContainer) {  // stands below the top group and scrolls with the songs
        _eventProgressContainer->Owner().SetParent(&songListScrollerController->ScrollRect().Content()->Owner(),
                                                   engine::Pose::KeepLocal);
        _eventProgressContainer->SetAnchoredPosition({0, -HeaderSizeY});
    }
    const float above = headerPrefab ? headerPrefab->Height() : 0;
    songListScrollerController->UpdateHeaderSize({_topGroupRect->Width(), HeaderSizeY + above});
}

// The top group changes its height when a banner comes or goes.
void ResultSuggestSong::OnLateFrame() {
    if (isInit_ && std::abs(_topGroupRect->Height() + kBelowTopGroup - HeaderSizeY) > 1) FitHeader();
}

// Songs that come from controller_ are played in its mode, and their cards show its records.
void ResultSuggestSong::OnCellBound(CellView& cell) const {
    auto* card = dynamic_cast<SongCardUGUI*>(&cell);
    if (!card || !controller_ || !controller_->CanGetSongList() || !card->ConfigSongModel()) return;
    card->GamePlayMode = controller_->GetGamePlayMode();
    card->SetSongModel(controller_->GetSongModel(card->ConfigSongModel()->IdToString()));
    controller_->UpdateSongCardVisual(*card);
}

// Opens the song of the day; without one, the first banner.
Routine ResultSuggestSong::AutoExpand() {
    co_await Seconds(1);
    const auto today = GlobalService::Instance().songOfTheDayID();
    const bool isListed =
        std::ranges::any_of(rows_, [](const CellPtr& row) { return row->Type == TypeCell::SongSotd; });
    const int target = isListed && today ? today->first : -1;
    for (std::size_t index = 0; index < std::min(rows_.size(), suggestions::kCount); ++index) {
        const auto* row = dynamic_cast<const DataCellSong*>(rows_[index].get());
        if (!row || (row->configSongDataItem ? row->configSongDataItem->id : -1) != target) continue;
        co_return songListScrollerController->ExpandByIndex(static_cast<int>(index));
    }
}

void ResultSuggestSong::OnScrollToSongCard(const ScrollToSongCardAnimSignal& signal) {
    if (songListScrollerController->ScrollToSong(signal)) SetupFirstSong(GetSongById(signal.SongId));
    else if (signal.OnNotFound) signal.OnNotFound();
}

// --- dragging

void ResultSuggestSong::OnDrag(const PointerEvent& event) {
    isDragUp_ = event.moved.y > 0;
    if (!scrollHandler) return;
    TheTweens().Kill(*scrollHandler);
    scrollHandler->color = {1, 1, 1, 0.5f};
}

// The header of a long list is either hidden or shown, never cut.
void ResultSuggestSong::OnEndDrag(const PointerEvent&) {
    constexpr double kHandleStays = 2;  // seconds
    if (scrollHandler) FadeTo(*scrollHandler, 0, kSnap).SetDelay(kHandleStays);
    const std::optional<bool> isUp = std::exchange(isDragUp_, {});
    ScrollView& view = songListScrollerController->ScrollRect();
    if (!IsSupportLongScroll() || !isUp || !headerPrefab || view.Scroll().y >= headerPrefab->Height()) return;
    view.locked = true;
    After(kSnap, {view, [&view] { view.locked = false; }}).SetUnscaled();
    view.GlideTo({0, *isUp ? headerPrefab->Height() : 0}, kSnap);
}

void ResultSuggestSong::ScrollRect_OnValueChange(Vec2 position) const {
    if (scrollHandler) {
        const float down = std::clamp(songListScrollerController->ScrollRect().Part().y, 0.0f, 1.0f);
        scrollHandler->Box().SetAnchors({1, 1 - down}, {1, 1 - down});
        scrollHandler->Box().SetPivot({1, 1 - down});
    }
    if (IsSupportLongScroll()) MessageBus::Announce({MessageBusType::DraggingSuggestScroll, position.y});
    MessageBus::Announce({MessageBusType::DraggingResultSuggestScroll, position.y});
}

}  // namespace game
