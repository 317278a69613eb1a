#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"
#include "game/kit/container/Construction.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class CanvasGroup;
class Image;
class Particles;
class Sprite;
}  // namespace engine

namespace game {

class SignalBus;
class VisualState;

// The faces of the quick-play button, in the order of its visual states.
enum class QuickPlayFace : int { Play, PlayWithAds, PlayWithCoins, Next, NextWithAds, NextWithCoins };

struct QuickPlayButtonSpritePack {
    engine::Ref<engine::Sprite> NormalSprite, PressedSprite;
    DESCRIBED(QuickPlayButtonSpritePack, NormalSprite, PressedSprite)
};

// Gives the quick-play button the face that fits its song.
class QuickPlayButtonVisualHandler : public engine::Component,
                                     public engine::IPointerDown,
                                     public engine::IPointerUp,
                                     public Injected<QuickPlayButtonVisualHandler> {
public:
    engine::Ref<engine::CanvasGroup> _buttonCanvasGroup;
    engine::Ref<VisualState> _buttonVisualState;
    engine::Ref<engine::Image> _buttonImage;
    QuickPlayButtonSpritePack _pinkButtonSprite, _kpopPinkButtonSprite;  // for a song that can be played at once
    QuickPlayButtonSpritePack _blueButtonSprite;                         // for a song that has to be unlocked first
    engine::Ref<engine::Particles> _buttonVisualsChangeVFX;

    engine::Delegate<bool()> coinsInsteadOfVideo;

    void Construct(SignalBus* signalBus) { signalBus_ = signalBus; }
    void UpdateButtonVisuals(SongPtr song);  // null while the player has to choose the song of the day
    void UpdateButtonVisibility(bool visible);
    void PlayButtonVisualsChangeVFX();
    QuickPlayFace CurrentButtonState() const { return state_; }

    DESCRIBED(QuickPlayButtonVisualHandler, _buttonCanvasGroup, _buttonVisualState, _buttonImage, _pinkButtonSprite,
              _kpopPinkButtonSprite, _blueButtonSprite, _buttonVisualsChangeVFX, PlayButtonVisualsChangeVFX)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnPointerDown(const engine::PointerEvent& event) override;
    void OnPointerUp(const engine::PointerEvent& event) override;
    void UpdateButtonSprite();

    SignalBus* signalBus_ = nullptr;
    SubscriptionBag signals_;
    SongPtr song_;
    QuickPlayFace state_ = QuickPlayFace::Play;
    std::optional<int> activePointerId_;
    bool isNextButton_ = false;
};

}  // namespace game
