#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace game::tamborel {

// The effects behind the play, which the chart starts and stops by their place in the list.
class PlayVFX final : public engine::Component {
public:
    enum class VfxType : int { Burst = 0, Looping = 1 };
    struct VfxEntry {
        engine::Ref<engine::Entity> vfxPrefab;
        VfxType type = VfxType::Burst;
        engine::Vec2 place{0};  // offset from the template's position
        engine::Color color;    // colour of its particles
        DESCRIBED(VfxEntry, vfxPrefab, type, place, color)
    };
    std::vector<VfxEntry> vfxList;
    engine::Ref<engine::Entity> placeCloneUnder;

    void PlayVfx(int index);
    void StopVfx(int index);
    void StopAllVfx();
    static float GetVfxDuration(const engine::Entity& vfxObject);  // 0 for an effect without an end
    bool IsPlaying(int index) const;                               // only for effects that loop
    DESCRIBED(PlayVFX, vfxList, placeCloneUnder)

private:
    std::map<int, engine::Ref<engine::Entity>> activeLoopingVfx;
};
DESCRIBED_ENUM(PlayVFX::VfxType, Burst, Looping)

}  // namespace game::tamborel
