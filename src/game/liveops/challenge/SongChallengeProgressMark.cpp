#include "game/liveops/challenge/SongChallengeProgressMark.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace game {

void SongChallengeProgressMark::Init(int markValue, bool isCompleted) {
    _text->text = std::to_string(markValue);
    _image->values.Set("_EffectAmount", isCompleted ? 0.f : 1.f);
}

}  // namespace game
