#include "game/ui/slides/AnimHorizontal.h"

#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/ui/TovHelpers.h"

namespace game {

void AnimHorizontal::OnCreated() {
    for (const auto& [anchor, name] : {std::pair(&centerPos, "CenterPos"),
                                       {&rightPos, "RightPos"},
                                       {&leftPos, "LeftPos"},
                                       {&topPos, "TopPos"},
                                       {&bottomPos, "BottomPos"}}) {
        if (!*anchor) *anchor = engine::TheWorld().Find(name);
    }
}

void AnimHorizontal::SetActiveTarget(engine::Entity& target, engine::Entity& tab) {
    objActive = target;
    lBaseTrans = {tab};
}

PosCache AnimHorizontal::GetNext() {
    const PosCache side = swichType == PosCache::RIGHT ? PosCache::RIGHT : PosCache::LEFT;
    return posNextType = posCacheType == PosCache::CENTER ? side : PosCache::CENTER;
}

// ---------------------------------------------------------------- sideways
void AnimHorizontal::init(PosCache defaultPos) {
    if (objActive && defaultPos == PosCache::CENTER) objActive->SetActive(true);
    CollectRows(defaultPos);
    posCacheType = defaultPos;
    Arrive();
}

void AnimHorizontal::SwitchTo(PosCache posType) {
    if (objActive) objActive->SetActive(true);
    Slide(posType);
}

void AnimHorizontal::Slide(PosCache to) {
    if (scrollView) scrollView->Stop();
    activeInScene = false;
    CollectRows(std::exchange(posCacheType, to));
    isSliding_ = true;
    slide_ = StartStep(MoveRows(to));
}

engine::Routine AnimHorizontal::MoveRows(PosCache to) {
    co_await engine::NextFrame();  // the frame that showed the panel is a long one
    if (objActive) objActive->SetActive(true);
    if (rows_.empty()) co_return Arrive();
    for (std::size_t i = 0; i < rows_.size(); ++i) {
        rows_[i].tween = engine::TweenOf<float>(
                             *this, [this, i] { return rows_[i].shift; },
                             [this, i](const float& shift) { Shift(rows_[i], shift); }, ShiftOf(to), duration)
                             .SetDelay(delayStep * static_cast<float>(i));
    }
    rows_.back().tween.OnComplete({this, &AnimHorizontal::Arrive});
}

void AnimHorizontal::Arrive() {
    isSliding_ = false;
    activeInScene = posCacheType == PosCache::CENTER;
    if (activeInScene || !objActive) return;
    objActive->SetActive(false);
    ReleaseRows();
}

void AnimHorizontal::ReleaseRows() {
    for (Row& row : rows_) {
        row.tween.Kill();
        Shift(row, 0);
    }
    rows_.clear();
}

void AnimHorizontal::CollectRows(PosCache at) {
    slide_.End();
    ReleaseRows();
    const auto add = [&](engine::Entity* row) {
        if (row && row->OwnActive() && (!topPos || row->Position().y < topPos->Position().y)) rows_.push_back({row});
    };
    for (const auto& row : lBaseTrans) add(row.Get());
    for (engine::Entity* child : Owner().Children()) add(child);
    std::ranges::stable_sort(rows_, std::greater(), [](const Row& row) { return row.object->Position().y; });
    for (Row& row : rows_) Shift(row, ShiftOf(at));
}

float AnimHorizontal::ShiftOf(PosCache position) const {
    const auto& anchor = position == PosCache::LEFT ? leftPos : position == PosCache::RIGHT ? rightPos : centerPos;
    return anchor && centerPos ? anchor->Position().x - centerPos->Position().x : 0;
}

void AnimHorizontal::Shift(Row& row, float shift) {
    if (row.object && shift != row.shift) TovHelpers::AddX(*row.object, shift - row.shift);
    row.shift = shift;
}

// ---------------------------------------------------------------- down and up again
void AnimHorizontal::SetDefaltPos(bool down) const {
    for (const auto& part : baseUpdown) {
        const engine::Vec3 at = part->LocalPosition();
        part->SetLocalPosition({at.x, at.y + (down ? -distanDown : distanDown), 0});
    }
}

void AnimHorizontal::SwitchDown(bool down) {
    if (scrollView) {
        scrollView->Stop();
        scrollView->SetEnabled(false);
    }
    activeInScene = false;
    for (const auto& part : baseUpdown) {
        if (!down) part->SetActive(true);
        engine::MoveLocalYTo(*part, down ? -distanDown : distanDown, timeAnim).By();
    }
    engine::After(timeAnim, {*this, [this, down] {
                                 if (down && !baseUpdown.empty()) baseUpdown.back()->SetActive(false);
                                 if (!down && scrollView) scrollView->SetEnabled(true);
                                 activeInScene = !down;
                                 onDropSettled();
                             }});
}

}  // namespace game
