#include "game/rewards/shop/TabScrollBase.h"

#include "engine/motion/Sequence.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/ScrollView.h"

namespace game {

void TabScrollBase::MoveTab(bool comes, float side, double delay) {
    sliding_.Kill();
    Owner().SetActive(comes || side != 0);
    engine::Sequence slide;
    for (std::size_t i = 0; i < itemsMove.size(); ++i) {
        engine::RectBox& row = *itemsMove[i];
        const engine::Vec2 home(0, row.AnchoredPosition().y), away(side * row.Width(), home.y);
        row.SetAnchoredPosition(comes ? away : home);
        const double lag = MaxDelayTweenItem * static_cast<double>(i + 1) / static_cast<double>(itemsMove.size());
        slide.Insert(delay + lag, engine::SlideTo(row, comes ? home : away, TimeTweenItem));
    }
    if (!comes && side != 0) slide.Call({*this, [this] { Owner().SetActive(false); }});
    sliding_ = slide.SetTarget(*this);
    if (auto* scroll = Owner().Get<engine::ScrollView>(); scroll && comes) scroll->GlideTo({0, 0}, 0.2);
}

}  // namespace game
