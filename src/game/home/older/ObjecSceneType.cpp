#include "game/home/older/ObjecSceneType.h"

#include "engine/scene/Entity.h"
#include "game/home/older/AnimSwichTabControll.h"

namespace game {

void ObjecSceneType::OnChangeScene(MergeSceneType next, MergeSceneType lastTab) {
    const bool comes = next == type, backwards = next < lastTab;
    if (comes) animSwich->Owner().SetActive(true);
    engine::Entity* parent = comes ? &Owner() : nullptr;
    if (backwards) animSwich->SwichAnimRight(comes ? 0 : AnimSwichTabControll::kSide, parent);
    else animSwich->SwichAnim(comes ? 0 : -AnimSwichTabControll::kSide, parent);
}

}  // namespace game
