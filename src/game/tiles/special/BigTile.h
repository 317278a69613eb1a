#pragma once
#include "game/gameplay/tiles/TileBase.h"

namespace engine {
class TextRenderer;
}

namespace game {

// Two lanes wide and to be tapped as often as it says. Each tap fills it further, and counts as a hit.
class BigTile : public TileBase {
public:
    float scaleTileY = 1;
    engine::Ref<engine::SpriteRenderer> avtRer;  // badge of a player
    engine::Ref<engine::Entity> objTileLine;     // a line on it, hidden by that badge
    engine::Ref<engine::SpriteRenderer> fillSprite;
    engine::Ref<EffectPlayer> particle;                   // each tap
    engine::Ref<engine::TextRenderer> textTapCount;       // taps still wanted
    engine::Ref<engine::SpriteRenderer> countdownSprite;  // a ring that closes as its time runs out, from the first tap

    void Setup(const NotePtr& note, const Place& place) override;
    void SetSize(float sizeX, float sizeY) override;
    void SetBoxSize(float sizeX, float sizeY, float offsetY) override;
    void UpdateLanePos(int newLane, float x) override;
    void Hit(Vec3 worldPosition) override;
    void DoHitEffect(Vec3 worldPosition) override;
    int PressRank() const override;  // it takes presses until it has all its taps

    DESCRIBED(BigTile, scaleTileY, avtRer, objTileLine, fillSprite, particle, textTapCount, countdownSprite)

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnHit(const engine::PointerEvent& event) override;
    void OnFeverModeActivate(const Message& message) override;

private:
    void ShowTaps();
    void ShowMainSprite();
    void OnCreativeThemeChange(const Message& message);  // developers try another picture
    float TimeToTap() const;
    int tapTime = 0;
    float remainingTime = 0;
    bool shouldUpdateCountdown = false;
};

}  // namespace game
