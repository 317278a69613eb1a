#include "game/safemode/merrowin/InfiniteTextureScroll.h"

#include "engine/time/Clock.h"
#include "engine/ui/RawImage.h"
#include "game/safemode/kit/play/SafeModeGameplayCore.h"

namespace game::merrowin {

void InfiniteTextureScroll::OnCreated() {
    if (rawImage && rawImage->texture) rawImage->texture->SetRepeats(true);
}

void InfiniteTextureScroll::OnFrame() {
    const safemode::SafeModeGameplayCore* play = safemode::SafeModeGameplayCore::Instance();
    if (!rawImage || (withTheSong && (!play || !play->IsPlaying))) return;
    offset += engine::Vec2(speedX, speedY) * engine::TheClock().delta;
    rawImage->part.x = offset.x - std::floor(offset.x);  // small numbers stay exact
    rawImage->part.y = offset.y - std::floor(offset.y);
}

}  // namespace game::merrowin
