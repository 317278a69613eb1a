#include "game/songlists/list/ScrollerController.h"

#include "engine/base/PerRun.h"
#include "engine/base/text/Format.h"
#include "engine/base/types/Type.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/list/ListCell.h"
#include "game/kit/container/Container.h"
#include "game/kit/logging/LogV2.h"
#include "game/songlists/SongListSignals.h"
#include "game/songlists/daily/SOTDService.h"
#include "game/songlists/list/CellView.h"

namespace game {

using namespace engine;

namespace {

constexpr double kNever = -999;

struct LastClick {
    double time = kNever;
};
PerRun<LastClick> lastClick;

}  // namespace

double& ScrollerController::LastClickTime() { return lastClick->time; }

void ScrollerController::OnCreated() {
    List();
    LastClickTime() = kNever;
    // The cards of the old and of the new song of the day have to show another price.
    if (auto* songOfTheDay = resolver_ ? resolver_->TryResolve<SOTDService>() : nullptr)
        songOfTheDay->OnSetSOTD += {*this, [this](const SOTDModel&) { List().Refill(); }};
}

// Screens may fill a list before its object was ever active.
VirtualList& ScrollerController::List() {
    if (scroller_) return *scroller_;
    scroller_ = Owner().GetOrAdd<VirtualList>();
    scroller_->SetSource(this);
    scroller_->made += {*this, [this](ListCell& cell) {
                            if (resolver_) resolver_->Inject(cell.Owner());
                        }};
    return *scroller_;
}

// ---------------------------------------------------------------- rows

void ScrollerController::SetData(std::shared_ptr<CellList> data, bool keepPosition) {
    tween_.Kill();
    if (!data || data->empty()) {
        LogV2::LogWarning("No data to initialize scroller.");
        return List().Reload();
    }
    data_ = std::move(data);
    FillSizes();
    beforeIndexExpand_ = -1;
    for (int i = 0; i < std::ssize(*data_); ++i) {
        if (const IExpandData* row = ExpandableAt(i); row && row->IsExpanded) beforeIndexExpand_ = i;
    }
    List().Reload(keepPosition ? ListPlace::Keep : ListPlace::Start);
}

void ScrollerController::Clear() {
    tween_.Kill();
    data_ = std::make_shared<CellList>();
    beforeIndexExpand_ = -1;
    List().Reload();
}

void ScrollerController::FillSizes() {
    for (int i = 0; i < std::ssize(*data_); ++i) {
        ICellData& row = *(*data_)[static_cast<std::size_t>(i)];
        const CellItemInfo* info = GetCellInfo(row.Type);
        if (!info) continue;
        row.RawSize = info->collapsedSize;
        if (IExpandData* expandable = ExpandableAt(i)) expandable->SizeDifference = info->sizeDifference;
    }
}

float ScrollerController::SizeOfCell(VirtualList&, int index) {
    return data_->at(static_cast<std::size_t>(index))->Size();
}

ListCell* ScrollerController::FillCell(VirtualList& list, int index) {
    // The owner of the rows has removed some, and has not called SetData yet.
    if (index >= std::ssize(*data_)) return nullptr;
    const CellPtr row = (*data_)[static_cast<std::size_t>(index)];
    const CellItemInfo* info = GetCellInfo(row->Type);
    if (!info || !info->scrollerCellView) {
        LogV2::LogError(
            Format("Prefab for cell type {0} is not assigned.", TypeOf<TypeCell>().Name(static_cast<int>(row->Type))));
        return nullptr;
    }
    ListCell& cell = list.Take(*info->scrollerCellView);
    if (auto* view = dynamic_cast<CellView*>(&cell)) {
        view->SetData(row, index, {this, &ScrollerController::InitializeTween});
        OnCellBound(*view);
    }
    return &cell;
}

CellView* ScrollerController::CellAt(int index) { return dynamic_cast<CellView*>(List().At(index)); }

void ScrollerController::AddHeaderPrefab(Entity& headerPrefab, Vec2 size) {
    if (!GetCellInfo(TypeCell::Header)) AddCellView(TypeCell::Header, {headerPrefab, size.y});
}

void ScrollerController::UpdateHeaderSize(Vec2 size) {
    if (CellItemInfo* header = GetCellInfo(TypeCell::Header)) header->collapsedSize = size.y;
    FillSizes();
    List().Reload();
}

// ---------------------------------------------------------------- opening and closing

IExpandData* ScrollerController::ExpandableAt(int index) const {
    if (index < 0 || index >= std::ssize(*data_)) return nullptr;
    return dynamic_cast<IExpandData*>((*data_)[static_cast<std::size_t>(index)].get());
}

// The tween belongs to the list, not to a cell: a row may scroll out of sight while it grows.
void ScrollerController::InitializeTween(int dataIndex) {
    IExpandData* row = ExpandableAt(dataIndex);
    if (!row || tween_.Playing()) return;
    row->IsExpanded = !row->IsExpanded;
    IExpandData* other = beforeIndexExpand_ == dataIndex ? nullptr : ExpandableAt(beforeIndexExpand_);
    const int closing = other && std::exchange(other->IsExpanded, false) ? beforeIndexExpand_ : -1;
    beforeIndexExpand_ = row->IsExpanded ? dataIndex : -1;

    const auto show = [this, dataIndex, closing](const float& part) {
        ShowExpansion(dataIndex, part);
        ShowExpansion(closing, part);
    };
    tween_ = TweenOf<float>(*this, [] { return 0.0f; }, show, 1, CellView::kTweenDuration).SetEase(row->TweenType);
}

void ScrollerController::ShowExpansion(int index, float part) {
    const IExpandData* row = ExpandableAt(index);
    if (!row) return;
    const float open = row->IsExpanded ? part : 1 - part;
    const float height = Mix(row->CollapsedSize(), row->ExpandedSize(), open);
    const float progress = part >= 1 || height <= 0 ? open : std::clamp(height / row->ExpandedSize(), 0.0f, 1.0f);
    List().SetSizeOf(index, height);
    if (CellView* cell = CellAt(index)) cell->OnExpandProgress(progress);
}

void ScrollerController::ExpandByIndex(int index) {
    const IExpandData* row = ExpandableAt(index);
    if (!row || row->IsExpanded) return;
    tween_.Kill(true);
    LastClickTime() = TheClock().time;
    InitializeTween(index);
}

Delegate<bool()> ScrollerController::WhileOpen(const SongPtr& song) {
    return {*this, [this, song] {
                const auto* row = dynamic_cast<const DataCellSong*>(ExpandableAt(beforeIndexExpand_));
                return (keepsSong || Active()) && row && row->configSongDataItem &&
                       row->configSongDataItem->Equals(*song);
            }};
}

// ---------------------------------------------------------------- scrolling

void ScrollerController::ScrollToIndex(int index) { List().JumpTo(index, {.withGap = true}); }

void ScrollerController::ScrollToIndexWithAnimation(int index, float duration, Delegate<void()> onComplete) {
    List().JumpTo(index, {.inView = 0.5f, .inCell = 0.5f, .seconds = duration, .done = std::move(onComplete)});
}

bool ScrollerController::ScrollToSong(const ScrollToSongCardAnimSignal& signal) {
    const int index = IndexOfSong(*data_, signal.SongId);
    if (index < 0) return false;
    if (signal.OnStart) signal.OnStart();
    ExpandByIndex(index);
    ScrollToIndexWithAnimation(index, signal.Duration, signal.OnComplete);
    return true;
}

}  // namespace game
