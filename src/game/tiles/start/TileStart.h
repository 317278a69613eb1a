#pragma once
#include "engine/input/Pointer.h"
#include "game/config/remote/MenuSettings.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Camera;
class Canvas;
class CanvasGroup;
class Label;
class SpriteRenderer;
}  // namespace engine

namespace game {

class EffectPlayer;
class VisualState;
struct Message;

// Stands on the perfect line before a round; tapping it starts the round. While the player looks at a theme that is
// still locked, a tap unlocks that instead.
class TileStart : public Listener, public engine::IPointerClick {
public:
    engine::Ref<engine::SpriteRenderer> sprite;
    engine::Ref<engine::SpriteRenderer> tileGlossIceRenderer;  // a layer that follows the picture's size
    engine::Ref<engine::Entity> SprStart;                      // a picture of its own
    engine::Ref<engine::Entity> _bottomDotGameObject;          // gives way to the idle effect
    engine::Ref<EffectPlayer> _idleFx;
    engine::Ref<engine::Canvas> UI;         // its texts
    engine::Ref<engine::Label> textStart;   // the first one of them
    engine::Ref<engine::Label> textUnlock;  // seen when a tap unlocks a theme
    engine::Ref<engine::Entity> adsGo;      // says that this costs a video
    int lane = 0;
    engine::Ref<VisualState> stateTypeSelectionTheme;  // its label in the second layout of the choice of themes
    SelectionThemeV2Data selectionThemeV2Data;         // of its theme

    static engine::Event<>& onStartNormal();                // a start tile hides
    static engine::Event<int, int>& onStartInCheckPoint();  // a round begins with this award and score

    void Reset();  // for the next try
    virtual void ShowAtLane(int newLane);
    virtual void SetLane(int newLane);
    void ShowRandomLane();
    virtual void Hide();
    void ToggleInteractableState(bool on);  // fades in or out
    virtual void InitIdleFx(EffectPlayer& effect);

    // `badge` is a template, for a tile that has none.
    void InitForUnlockTheme(engine::Delegate<void()> unlock, const engine::Entity* badge = nullptr);
    virtual void HideAdsStateUnlock();
    bool UnlocksTheme() const { return bIsTileForPreviewUnlock; }
    void UpdateUIThemeSelectionV2() const;  // a theme that costs nothing gets the plain label
    void WatchAdsSelectionThemeV2();        // for its advert button

    void OnPointerClick(const engine::PointerEvent& event) override;
    virtual void PlayAfterClickFX();

    void SetCam(engine::Camera& camera);     // its texts are seen through
    void SetTextColor(engine::Color color);  // with an outline of the opposite one

    DESCRIBED(TileStart, sprite, tileGlossIceRenderer, SprStart, _bottomDotGameObject, _idleFx, UI, textStart,
              textUnlock, adsGo, lane, stateTypeSelectionTheme, ShowRandomLane, WatchAdsSelectionThemeV2)

protected:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override;
    virtual void OnGameStart(int loop);
    float PlaceOfLine() const;  // height at which its middle is on the perfect line
    bool bIsTileForPreviewUnlock = false;

private:
    void FindTexts();
    void LoadAdIcon() const;
    void UnlockSelectionThemeV2(const Message& message);
    void OnCreativeThemeChange(const Message& message);
    void SwitchStateTile();
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Delegate<void()> OnTapUnlockTheme;
};

}  // namespace game
