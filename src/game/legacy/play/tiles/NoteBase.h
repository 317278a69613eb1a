#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"
#include "game/charts/NoteData.h"
#include "game/tiles/TouchCover.h"

namespace engine {
class BoxCollider;
class Camera;
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

class OlderTileField;

// Where a tile of the older play comes to stand, and which turn of the song it belongs to.
struct NotePlace {
    float y = 0;  // its foot, in units of the field
    int coffLoop = 0, tileIndex = 0, indexColumn = 0;
    bool isSilentNote = false;  // the second tile of a pair: it brings points, but no music
};

// A tile of the older play scene. It stands still, while the camera rises through the field.
class NoteBase : public engine::Component {
public:
    enum Judgement : int { kBad = 1, kGood = 2, kPerfect = 3 };
    static constexpr int kTileHeight = 480;
    static constexpr float kPressedAlpha = 0.25f;

    engine::Ref<engine::SpriteRenderer> sprite;
    engine::Ref<engine::SpriteRenderer> addAvatar;  // marks the tile that passes somebody's score
    engine::Ref<engine::BoxCollider> box;
    engine::Ref<engine::Entity> midlePoint;  // sceneries with lights of their own show them here at each touch

    virtual void Setup(const NotePtr& note, const NotePlace& place);
    virtual void Press(const TouchCover& touch, int mode, engine::Camera& cam) = 0;
    virtual void Rest();  // it goes back to its pool
    virtual float GetDistanceAcceptPass() const { return kTileHeight; }

    // When the bottom of the screen passes the first height the tile is missed; at the second one it is used again.
    float GetTopHeightForPass() const;
    float GetTopHeightForReset() const;
    // `vecPerfect` is the place on the perfect line, `pressLocation` that of the finger.
    int GetModePerfect(engine::Vec3 vecPerfect, engine::Vec3 pressLocation) const;
    bool Spans(float y) const;
    void MoveTo(int column, float y);

    NotePtr data;
    engine::Ref<NoteBase> dual_note_referen;  // the other tile of a pair
    int tileIndex = 0, indexColumn = 0, coffLoop = 0;
    int globalIndex = 0;  // counts on from one play to the next
    int height = kTileHeight;
    float nativeY = 0;  // where it would be had the field not moved it to meet the finger
    bool isClickable = true, isFinish = false, isSilentNote = false;
    bool isNotSyncNote = false;  // its tap says nothing about the finger

    DESCRIBED(NoteBase, sprite, addAvatar, box, midlePoint)

protected:
    OlderTileField& Field() const;
    void SetTouchHeight(float height) const;
    // Music, progress and points of a tap.
    void CountPress(const TouchCover& touch, int mode, engine::Camera& cam);
};

}  // namespace game
