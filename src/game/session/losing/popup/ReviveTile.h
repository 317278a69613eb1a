#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
class Canvas;
class Label;
class SpriteRenderer;
}  // namespace engine

namespace game {

class SpriteFill;
class VisualState;

enum class ReviveType : int { Normal = 0, Free = 1, ExtraRevive = 3 };

// The continue popup's button on the field itself: it lies on the perfect line, over the tile that is due.
class ReviveTile : public engine::Component, public engine::IPointerDown, public engine::IPointerClick {
public:
    enum State : int { kNormal = 0, kFreeRevive = 2, kExtraRevives = 6 };  // of tileVS

    engine::Ref<engine::SpriteRenderer> sprite, greenSprite, progressSprite, extraRewardSprite;
    engine::Ref<SpriteFill> progress;
    engine::Ref<engine::Canvas> canvas;  // holds the parts below
    engine::Ref<engine::Entity> adsIcon, freeReviveIcon, tapHintEffect, restartBtn;
    engine::Ref<engine::Label> extraRevives;
    engine::Ref<VisualState> tileVS;

    engine::Delegate<void()> OnClicked, OnBGClicked, OnRestartClicked;

    void Refresh(ReviveType type, int lane, engine::Camera& camera, bool showProgress, int extraReviveCount);
    void ShowAsFree(bool isFree = true) const;
    void UpdateProgress(float p) const;  // the part of the time that is left
    bool IsExtraRevivesState() const;
    static bool IsRestartReviveEnabled();

    void OnPointerDown(const engine::PointerEvent&) override;
    void OnPointerClick(const engine::PointerEvent&) override;
    void OnBackgroundClick() const;
    void OnRestartBtnClicked() const;

    DESCRIBED(ReviveTile, sprite, greenSprite, progressSprite, extraRewardSprite, progress, canvas, adsIcon,
              freeReviveIcon, tapHintEffect, restartBtn, extraRevives, tileVS, OnBackgroundClick, OnRestartBtnClicked)

private:
    void OnDisabled() override;
    void FitToLane(int lane) const;
};

}  // namespace game
