#pragma once
#include "engine/scene/Asset.h"
#include "engine/sound/Clip.h"

namespace game::vellotap {

// The sounds of the game by their keys.
class SFXConfigSO final : public engine::Asset {
public:
    using Clips = std::map<std::string, engine::Ref<engine::Clip>>;
    Clips clips, clipsHit, clipsHurt;

    engine::Clip* GetClipByName(const std::string& nameAudio) const;  // null, and a warning, when there is none
    DESCRIBED(SFXConfigSO, clips, clipsHit, clipsHurt)
};

}  // namespace game::vellotap
