#include "game/discovery/TabScrollView.h"

#include "engine/motion/Ease.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/layout/Layouts.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/songlists/difficulty/DifficultyTag.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/text/NewUILocalize.h"

namespace game {

using namespace engine;

void TabScrollView::InitData(const std::vector<DifficultyState>& states) {
    for (const auto& old : std::exchange(chips_, {})) Destroy(*old.second);
    for (const DifficultyState state : states) {
        Entity& copy = Copy(*chip, &view->Content()->Owner());
        copy.name = GetTitleFromState(state);
        copy.GetBelow<Label>()->text = DifficultyTag::NameOf(copy.name);
        copy.GetBelow<NewUILocalize>()->key = "songs.difficulty." + copy.name;  // says it anew in another language
        copy.Get<Button>()->clicked += {*this, [this, state] { clickItemAction(state); }};
        chips_.emplace_back(state, copy);
    }
    view->ScrollTo(Vec2(0));
}

void TabScrollView::RefreshToggleData(DifficultyState current) {
    LayoutNow(view->Content()->Owner());
    for (const auto& [state, object] : chips_) {
        object->Get<VisualState>()->SetState(state == current || chips_.size() == 1 ? 1 : 0);
        if (state != current || view->Room().x <= 1) continue;
        const float middle =
            view->Content()->Owner().ToLocal(RectBox::Need(*object).WorldCenter()).x - view->Content()->Area().x;
        const float scroll = std::clamp(middle - RectBox::Need(view->Owner()).Width() / 2, 0.0f, view->Room().x);
        view->GlideTo({scroll, 0}, 0.3, Ease::OutCubic);
    }
}

}  // namespace game
