#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

namespace game {

// Lights under the player's fingers: a flash for each tap, and one that stays for each long note that is held.
class EffectTouchPopularController : public engine::Component {
public:
    using Objects = std::vector<engine::Ref<engine::Entity>>;
    engine::Ref<engine::Camera> myCam;
    Objects effectSimpleNotes, effectMultiNotes;
    float AddYNoMulti = 0;  // by which the light of a long note stands higher

    // `vPos` is a place on the screen: in parts of it for a long note, in pixels for a tap.
    void ShowEffectTouch(engine::Vec3 vPos, int tileIndex, bool isLongNote);
    void EndedEffectLong(int index);
    const Objects& getListMulti() const { return effectMultiNotes; }
    DESCRIBED(EffectTouchPopularController, myCam, effectSimpleNotes, effectMultiNotes, AddYNoMulti)

private:
    void ShowLong(engine::Vec3 place, int tileIndex);
    void ShowTap(engine::Vec3 place) const;
    std::map<int, engine::Ref<engine::Entity>> dicLong_;  // by the index of the tile that is held
};

}  // namespace game
