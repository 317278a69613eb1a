// Scripted moments of a screen, made wholly of data: a manager plays its items in turn, or all at once.
// An item may end while it waits, so what it needs afterwards it takes before.
#include "engine/motion/TweenValue.h"
#include "engine/ui/widgets/Button.h"
#include "game/kit/logging/LogV2.h"

namespace game::sequences {

using namespace engine;

class SequenceItemBase : public Component {
public:
    std::string Name;
    float Delay = 0;  // seconds
    virtual Routine Perform() = 0;
    DESCRIBED(SequenceItemBase, Name, Delay)
};

class SequenceManager : public Component {
public:
    std::string SequenceName;
    std::vector<Ref<SequenceItemBase>> _sequenceItems;
    bool _isParallel = false;

    void Play() {
        if (!_isParallel) return void(StartStep(PlayInOrder(_sequenceItems)));
        for (const Ref<SequenceItemBase>& item : _sequenceItems) StartStep(PlayInOrder({item}));
    }
    void TryAddSequenceItem(SequenceItemBase& item) {
        if (std::ranges::count(_sequenceItems, Ref<SequenceItemBase>(&item)) == 0) _sequenceItems.emplace_back(&item);
    }
    void TryRemoveSequenceItem(SequenceItemBase& item) { std::erase(_sequenceItems, Ref<SequenceItemBase>(&item)); }
    DESCRIBED(SequenceManager, SequenceName, _sequenceItems, _isParallel, Play)

private:
    void OnDestroyed() override {
        if (playing_ > 0) LogV2::LogError("Canceled playing sequence " + SequenceName);
    }
    Routine PlayInOrder(std::vector<Ref<SequenceItemBase>> items) {
        ++playing_;
        try {
            for (const Ref<SequenceItemBase>& item : items) {
                if (item && item->Delay > 0) co_await Seconds(item->Delay);
                if (item) co_await item->Perform();
            }
        } catch (const std::exception& error) {
            LogV2::LogError("Error playing sequence " + SequenceName + ": " + error.what(), true);
        }
        --playing_;
    }
    int playing_ = 0;
};

// Shows an object with a bounce, and may hide it later.
class ActiveItemSI : public SequenceItemBase {
public:
    Ref<Entity> _target;
    float _deactivateDelay = -1;  // seconds; below 0 it stays
    bool _useEvents = false;
    Event<> _onDisable;

    Routine Perform() override {
        const Ref<Entity> target = _target;
        const Vec3 scale = target->LocalScale();
        target->SetActive(true);
        ScaleTo(*target, scale, 0.5).From(Vec3(0)).SetEase(Ease::OutElastic);
        if (_deactivateDelay < 0) co_return;
        co_await Seconds(_deactivateDelay);
        if (!target) co_return;
        ScaleTo(*target, 0.0f, 0.3).SetEase(Ease::InBack).OnComplete([target, scale] {
            target->SetActive(false);
            target->SetLocalScale(scale);  // for the next time
        });
    }
    DESCRIBED(ActiveItemSI, _target, _deactivateDelay, _useEvents, _onDisable)

private:
    void OnDisabled() override {
        if (_useEvents) _onDisable();
    }
};

// Waits for a button; once it was pressed, never again.
class ButtonConditionSI : public SequenceItemBase {
public:
    Ref<Button> _button;

    Routine Perform() override {
        const Ref<ButtonConditionSI> self = this;
        _button->clicked += {*this, [this] { isPressed_ = true; }};
        co_await Until([&] { return !self || self->isPressed_; });
    }
    DESCRIBED(ButtonConditionSI, _button)

private:
    bool isPressed_ = false;
};

enum class Leaving : int { ScaleOut = 0, FadeOut = 1 };  // the second is gone at once
DESCRIBED_ENUM(Leaving, ScaleOut, FadeOut)

struct DeactiveItemAnim {
    Ref<Entity> item;
    Leaving animType = Leaving::ScaleOut;
    Ease tween = Ease::OutQuad;
    float duration = 0;
    bool waitFinish = false;
    DESCRIBED(DeactiveItemAnim, item, animType, tween, duration, waitFinish)
};

class DeactiveItemSI : public SequenceItemBase {
public:
    std::vector<DeactiveItemAnim> _items;

    Routine Perform() override {
        const std::vector<DeactiveItemAnim> items = _items;
        for (const DeactiveItemAnim& one : items) {
            const Ref<Entity> item = one.item;
            if (!item) continue;
            if (one.animType == Leaving::FadeOut) item->SetActive(false);
            else ScaleTo(*item, 0.0f, one.duration).SetEase(one.tween).OnComplete([item] { item->SetActive(false); });
            if (one.waitFinish) co_await Until([&] { return !item || !item->OwnActive(); });
        }
    }
    DESCRIBED(DeactiveItemSI, _items)
};

class DisableSelector : public SequenceItemBase {
public:
    std::vector<Ref<Control>> _deActiveSelectable;

    Routine Perform() override {
        for (const Ref<Control>& control : _deActiveSelectable) control->SetInteractable(false);
        co_return;
    }
    DESCRIBED(DisableSelector, _deActiveSelectable)
};

// Of all the controls of its screen, only these can be used; with `_setActiveAgain`, until one of them is.
class EnableSelectorsSI : public SequenceItemBase {
public:
    std::vector<Ref<Control>> _activeSelectable;
    bool _setActiveAgain = false, _alsoChooseDeActiveObject = false;

    Routine Perform() override {
        const Ref<EnableSelectorsSI> self = this;
        co_await NextFrame();
        co_await NextFrame();
        if (!self) co_return;
        Restore();
        for (Control* control :
             Owner().Root().GetAllBelow<Control>(_alsoChooseDeActiveObject ? Inactive::Include : Inactive::Skip)) {
            const bool isListed =
                std::ranges::any_of(_activeSelectable, [&](const Ref<Control>& one) { return one.Get() == control; });
            before_.emplace_back(control, control->Interactable());
            control->SetInteractable(isListed);
            if (auto* button = dynamic_cast<Button*>(control); button && isListed && _setActiveAgain) {
                button->clicked += {this, &EnableSelectorsSI::Restore};
            }
        }
    }
    DESCRIBED(EnableSelectorsSI, _activeSelectable, _setActiveAgain, _alsoChooseDeActiveObject)

private:
    void Restore() {
        for (const auto& [control, wasInteractable] : std::exchange(before_, {})) {
            if (control) control->SetInteractable(wasInteractable);
        }
    }
    std::vector<std::pair<Ref<Control>, bool>> before_;
};

}  // namespace game::sequences
