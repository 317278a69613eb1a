#include "game/songlists/daily/SongOfTheDayBanner.h"

#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"

namespace game {

using namespace engine;

void SongOfTheDayBanner::OnClickButtonCard() {
    PlayBounceEffect();
    service_->Offer();
}

void SongOfTheDayBanner::PlayBounceEffect() {
    bounce_.Kill(true);  // gives the banner its own size back
    const Vec3 scale = Owner().LocalScale();
    bounce_ =
        Sequence()
            .Append(ScaleTo(Owner(), scale * Vec3(_scaleUpX, _scaleUpY, 1), _bounceDuration).SetEase(_easeType))
            .Append(ScaleTo(Owner(), scale * Vec3(_scaleDownX, _scaleDownY, 1), _bounceDuration).SetEase(_easeType))
            .Append(ScaleTo(Owner(), scale, _bounceDuration))
            .SetTarget(*this);
}

}  // namespace game
