/*
 * Maps two sources of scrolling, the header offset of the list and drag messages from the bus, to
 * one value from 0 to 1 that drives scale, alpha and particles. Nothing is accumulated: each
 * report sets the look anew, so the latest source wins and a value of 0 restores the full card.
 * The bus is listened to only while the component is enabled.
 */
#include "engine/particles/Particles.h"
#include "engine/scene/Component.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/ui/HeaderOffsetScrollView.h"

namespace game {

using namespace engine;

// Shrinks and fades the card while the list below it scrolls.
class NewResultScrollAnim : public Component, public IScrollViewHeaderItemHandler {
public:
    Ref<Entity> _topGroup;
    Ref<CanvasGroup> _canvasGroup;
    Ref<Image> _bgImage;
    std::vector<Ref<Particles>> _particleSystems;  // the group fades them, until they are switched off
    float _moveTopGroupMultiply = 2, _fadeColorMultiply = 5;

    void OnScrollVisual(float lerpValue) const {
        // With a multiplier of 2, a value of 0.25 gives a scale of 0.85; from 0.5 on it stays at
        // 0.7.
        _topGroup->SetLocalScale(Vec3(0.7f + 0.3f * std::clamp(1 - _moveTopGroupMultiply * lerpValue, 0.0f, 1.0f)));
        const float faded = 1 - _fadeColorMultiply * lerpValue;
        // With a multiplier of 5, a value of 0.1 gives 0.5, while 0.16 would give 0.2 and is cut
        // to 0. The cut also keeps negative alphas out.
        const float alpha = faded < 0.3f ? 0 : faded;
        _canvasGroup->alpha = alpha;
        if (_bgImage) _bgImage->SetAlpha(alpha);
        for (const Ref<Particles>& effect : _particleSystems) effect->Owner().SetActive(alpha >= 0.5f);
    }
    void OnHeaderScroll(const ScrollData& data) override {
        constexpr float kWholeWay = 1500;
        OnScrollVisual(std::clamp(data.Distance / kWholeWay, 0.0f, 1.0f));
    }
    DESCRIBED(NewResultScrollAnim, _topGroup, _canvasGroup, _bgImage, _particleSystems, _moveTopGroupMultiply,
              _fadeColorMultiply)

protected:
    void OnEnabled() override {
        messages_.Add(MessageBusType::DraggingResultSuggestScroll, {this, &NewResultScrollAnim::OnDragging});
    }
    void OnDisabled() override { messages_.Clear(); }

private:
    void OnDragging(const Message& message) const {
        constexpr float kWholeWay = 1000;
        // A drag of 100 gives 0.1, for which the header has to scroll 150.
        OnScrollVisual(std::clamp(message.data.Or(0.0f) / kWholeWay, 0.0f, 1.0f));
    }
    MessageSubscriptions messages_;
};

}  // namespace game
