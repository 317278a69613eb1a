#pragma once
#include "engine/input/Pointer.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Entity.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/liveops/album/ArtistCollectionAnalytic.h"

namespace engine {
class Button;
class Canvas;
class Image;
class RectBox;
}  // namespace engine

namespace game {

class IArtistCollectionManager;
class SignalBus;
struct OnCollectionRevealPopupClose;

// A pack that floats over home and leads to the album. It can be dragged, and snaps to the nearest edge.
class CollectionFloatingButton : public engine::Component,
                                 public Injected<CollectionFloatingButton>,
                                 public engine::IBeginDrag,
                                 public engine::IDrag,
                                 public engine::IEndDrag {
public:
    static constexpr float SNAP_DISTANCE = 50, SNAP_DURATION = 0.3f, DRAG_ALPHA = 0.7f, NORMAL_ALPHA = 1;

    engine::Ref<engine::RectBox> _rectTransform;
    engine::Ref<engine::Image> _imageBtn;
    engine::Ref<engine::Canvas> _canvas;
    engine::Ref<engine::Button> _button;
    engine::Ref<engine::Entity> _redDot;
    float _snapDistance = SNAP_DISTANCE, _snapDuration = SNAP_DURATION;
    bool _enableSnapping = true;

    void Construct(Container& resolver, IArtistCollectionManager* manager, SignalBus* signalBus) {
        _resolver = &resolver;
        _manager = manager;
        _signalBus = signalBus;
    }
    const engine::RectBox* FloatingButton() const { return _rectTransform.Get(); }
    void ActiveButton(bool isActive) const;
    engine::Vec2 CalculateSnapPosition(engine::Vec2 currentPosition) const;
    void SnapToEdge(engine::Vec2 target);
    void SnapToEdge(int edge);  // left, right, top, bottom; a whole button away from it
    void SetSnappingEnabled(bool enabled) { _enableSnapping = enabled; }
    void SetSnapDistance(float distance) { _snapDistance = distance; }
    void UpdateRedDot(bool /*isActive*/) {}
    DESCRIBED(CollectionFloatingButton, _rectTransform, _imageBtn, _canvas, _button, _redDot, _snapDistance,
              _snapDuration, _enableSnapping)

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDestroyed() override;
    void Subscribe();
    void OnClick();
    void OnBeginDrag(const engine::PointerEvent& event) override;
    void OnDrag(const engine::PointerEvent& event) override;
    void OnEndDrag(const engine::PointerEvent& event) override;
    void OnMessage(const Message& message);
    void OnRevealClosed(const OnCollectionRevealPopupClose&);
    engine::Routine AfterPopupClose();
    engine::Vec2 ScreenSize() const;  // in units of the canvas
    engine::Vec2 OnCanvas(engine::Vec2 finger) const;

    Container* _resolver = nullptr;
    IArtistCollectionManager* _manager = nullptr;
    SignalBus* _signalBus = nullptr;
    std::optional<ArtistCollectionAnalytic> _analytic;
    Subscription revealClosed_;
    MessageSubscriptions messages_;
    engine::Vec2 _dragOffset{0};
    bool _isDragging = false, _isShowingCollectionTutorial = false;
    engine::Tween _snapTween;
};

}  // namespace game
