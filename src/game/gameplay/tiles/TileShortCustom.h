#pragma once
#include "game/gameplay/tiles/TileShort.h"

namespace engine {
class Sprite;
}

namespace game {

// A short tile of a theme: with signs that follow the mood, and effects of its own.
class TileShortCustom : public TileShort {
public:
    std::vector<ObjectEffectTile> effectObjects;
    std::vector<engine::Ref<engine::SpriteRenderer>> resizeWithMainSprite;
    bool isSetalphaTile = false;  // it vanishes when it is hit

    bool useMoodChange = false;
    engine::Ref<engine::SpriteRenderer> iconSprite, touchSprite;
    std::vector<engine::Ref<engine::Sprite>> moodChangeIcons, moodChangeTouchs;
    std::vector<int> mapIndexForIcon{0, 0, 1, 2, 3};  // from the mood to its icon
    float timeChangeIcon = 0.1f;                      // seconds after the mood

    void Setup(const NotePtr& note, const Place& place) override;
    void SetSize(float sizeX, float sizeY) override;
    void Hit(Vec3 worldPosition) override;
    void DoHitEffect(Vec3 worldPosition) override;
    virtual void ChangeBgMainSprite(int mood);

    DESCRIBED(TileShortCustom, effectObjects, resizeWithMainSprite, isSetalphaTile, useMoodChange, iconSprite,
              touchSprite, moodChangeIcons, moodChangeTouchs, mapIndexForIcon, timeChangeIcon)

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDestroyed() override;

private:
    void OnMoodChange(const Message& message);
    engine::Routine DelayChangeBG(float seconds, int mood);
    void FixColliderLayer();
};

}  // namespace game
