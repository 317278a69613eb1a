/*
 * Tints the renderers found on its own object with one of three colours of a mood. OnEnabled
 * subscribes to ChangeSprite and then tints at once from the current mood index, since a change
 * made earlier sends this object no new message. Tint serves both paths.
 */
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/TextRenderer.h"
#include "game/effects/Showing.h"
#include "game/kit/signals/Listener.h"
#include "game/player/GlobalService.h"
#include "game/themes/Moods.h"
#include "game/ui/LocalizationData.h"

namespace game {

// Gives the particles, sprite or text glow on its object a colour of the mood that is on.
class MoodLight : public Listener {
public:
    enum class Which : std::uint8_t { Rim, Glow, Moon };
    Which light = Which::Rim;
    float alpha = 1;
    DESCRIBED(MoodLight, light, alpha)

private:
    void OnEnabled() override {
        Listen(MessageBusType::ChangeSprite, {*this, [this](const Message& message) { Tint(message.data.Or(0)); }});
        Tint(GlobalService::Instance().bgIdxMoodChange);
    }
    void Tint(int index) const {
        // An index outside the mood list leaves the present colours as they are.
        if (!IsIndexOf(index, TheMoods())) return;
        const Mood& mood = TheMoods()[static_cast<std::size_t>(index)];
        const engine::Color color = light == Which::Rim ? mood.rim : light == Which::Glow ? mood.glow : mood.moon;
        if (auto* particles = Owner().Get<engine::Particles>()) particles->start.color = color.WithAlpha(alpha);
        // The sprite keeps its own alpha, so a fade running on it is not undone; particles and
        // text glow take the alpha field.
        if (auto* sprite = Owner().Get<engine::SpriteRenderer>()) sprite->color = color.WithAlpha(sprite->color.a);
        if (auto* text = Owner().Get<engine::TextRenderer>()) text->style.glow.color = color.WithAlpha(alpha);
    }
};

DESCRIBED_ENUM(MoodLight::Which, Rim, Glow, Moon)

}  // namespace game
