#pragma once
#include "game/tiles/long/HeldTile.h"
#include "game/tiles/long/RestingFinger.h"

namespace engine {
class Sprite;
}

namespace game {

class AlphaGradient;
class BonusScoreInLongTile;
class SpriteGradient;

// A tile as long as its note: its head is tapped, then the finger stays until the end has come by.
class TileLong : public HeldTile {
public:
    enum class Type : std::uint8_t { NORMAL, HOLD };

    engine::Ref<engine::SpriteRenderer> spriteLong;           // all of its body; `sprite` only says how high a head is
    std::vector<engine::Ref<engine::SpriteRenderer>> blinks;  // tinted in fever
    engine::Color blinkColor{1, 0, 0.945098f, 1};
    engine::Ref<BonusScoreInLongTile> scoreBonus;
    engine::Ref<SpriteGradient> spriteGradient;              // dyes its body; without one it keeps its colours
    engine::Ref<engine::SpriteRenderer> holdLayer;           // what is held, which is dyed with it
    engine::Ref<AlphaGradient> gradientFever, gradientHold;  // in fever, they fade what has been held
    Vec2 paddingTile{0.9896544f, 0.995f};                    // leaves a gap around it
    bool isUsePadding = true;

    Type TileType() const { return tileType; }
    Vec3 FingerPlace() const { return finger.Place(); }  // of the finger that holds it or did so last
    void Setup(const NotePtr& note, const Place& place) override;
    void SetSize(float sizeX, float sizeY) override;
    void SetLengthSpriteLong(float length) override;
    void SetNewLength(float length) override;
    void Hit(Vec3 worldPosition) override;
    void DoHitEffect(Vec3 worldPosition) override;
    void LoseEffect() override;
    bool IsTouchableAreaOutOfScreen(float bottomY) const override;  // its head is gone, or all of it
    float GetYTop() const override { return Position().y + currentLength; }
    Vec2 GetSizeRender() const override;

    DESCRIBED(TileLong, spriteLong, blinks, blinkColor, scoreBonus, spriteGradient, holdLayer, gradientFever,
              gradientHold, paddingTile, isUsePadding)

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnHit(const engine::PointerEvent& event) override;
    virtual void OnCreativeThemeChange(const Message& message);
    // For tiles that fill while they are held: the filling's picture that a developer tries out, or null.
    static engine::Ref<engine::Sprite> ChangeFill(const Message& message, engine::SpriteRenderer& fill);
    void OnFeverModeActivate(const Message& message) override;

    // Called each frame from the hit until the finger is lifted.
    virtual void FollowFinger(Vec3 place);
    void ShowBody();  // in fever, hides it behind the fever's picture
    bool ShowsFever() const;
    void SetFillMasks(float feverPart, float holdPart) const;
    // In fever: `filled` units from the foot, up to `ahead` of the finger.
    void FadeHeldPart(float filled, float ahead, float height) const;
    bool IsSecondOfPair() const { return dual_tile && dual_tile->globalIndex < globalIndex; }

    void StartHaptic();  // for players who are to feel it

    RestingFinger finger;
    float currentLength = 0;
    Type tileType = Type::NORMAL;

private:
    void UpdateColors() const;
};

}  // namespace game
