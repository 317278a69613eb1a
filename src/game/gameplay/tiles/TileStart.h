#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

class EffectPlayer;

// Stands on the perfect line before a round; tapping it starts the round. While the player looks at a theme that is
// still locked, a tap unlocks that instead.
class TileStart : public engine::Component, public engine::IPointerClick {
public:
    engine::Ref<engine::SpriteRenderer> sprite;
    engine::Ref<engine::SpriteRenderer> tileGlossIceRenderer;  // a layer that follows the picture's size
    engine::Ref<EffectPlayer> _idleFx;
    engine::Ref<engine::Entity> adsGo, textUnlock;  // seen when it unlocks a theme
    int lane = 0;

    static engine::Event<>& onStartNormal();  // a start tile hides

    void Reset();  // for the next try
    virtual void ShowAtLane(int newLane);
    virtual void SetLane(int newLane);
    void ShowRandomLane();
    virtual void Hide();
    void ToggleInteractableState(bool on);  // fades in or out
    virtual void InitIdleFx(EffectPlayer& effect);

    void InitForUnlockTheme(engine::Delegate<void()> unlock);
    virtual void HideAdsStateUnlock();

    void OnPointerClick(const engine::PointerEvent& event) override;
    virtual void PlayAfterClickFX();

    DESCRIBED(TileStart, sprite, tileGlossIceRenderer, _idleFx, adsGo, textUnlock, lane, ShowRandomLane)

protected:
    void OnEnabled() override;
    void OnFirstFrame() override;
    virtual void OnGameStart(int loop);
    float PlaceOfLine() const;  // height at which its middle is on the perfect line
    bool bIsTileForPreviewUnlock = false;

private:
    void SwitchStateTile();
    engine::Delegate<void()> OnTapUnlockTheme;
};

}  // namespace game
