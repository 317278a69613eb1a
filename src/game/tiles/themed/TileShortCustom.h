#pragma once
#include "game/tiles/short/TileShort.h"

namespace game {

class MoodIcons;

// A short tile of a theme, with effects of its own.
class TileShortCustom : public TileShort {
public:
    std::vector<ObjectEffectTile> effectObjects;
    std::vector<engine::Ref<engine::SpriteRenderer>> resizeWithMainSprite;
    bool isSetalphaTile = false;  // it vanishes when it is hit
    engine::Ref<MoodIcons> moodIcons;

    void Setup(const NotePtr& note, const Place& place) override;
    void SetSize(float sizeX, float sizeY) override;
    void Hit(Vec3 worldPosition) override;
    void DoHitEffect(Vec3 worldPosition) override;

    DESCRIBED(TileShortCustom, effectObjects, resizeWithMainSprite, isSetalphaTile, moodIcons)

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    void FixColliderLayer();
};

}  // namespace game
