#include "game/liveops/album/entry/CollectionExclamationMark.h"

#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "game/liveops/album/IArtistCollectionManager.h"

namespace game {

void CollectionExclamationMark::OnEnabled() {
    if (!_manager || _manager->ArtistFragment() <= 0) return Owner().SetActive(false);
    if (!rest_) rest_ = Owner().LocalPosition();
    engine::Sequence bounce;
    for (int i = 0; i < 2; ++i) {
        bounce.Append(engine::MoveLocalTo(Owner(), *rest_ + engine::Vec3(0, 10, 0), 0.5))
            .Append(engine::MoveLocalTo(Owner(), *rest_, 0.5).SetEase(engine::Ease::OutBounce));
    }
    bounce_ = bounce.Wait(2).SetLoops(-1).SetLife(*this);
}

void CollectionExclamationMark::OnDisabled() {
    bounce_.Kill();
    if (rest_) Owner().SetLocalPosition(*rest_);
}

}  // namespace game
