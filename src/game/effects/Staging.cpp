// Components that only data uses to put effects in their place and light.
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/TextRenderer.h"
#include "game/effects/Showing.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/signals/Listener.h"
#include "game/player/GlobalService.h"
#include "game/themes/Moods.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/TovHelpers.h"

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
        if (!IsIndexOf(index, TheMoods())) return;
        const Mood& mood = TheMoods()[static_cast<std::size_t>(index)];
        const engine::Color color = light == Which::Rim ? mood.rim : light == Which::Glow ? mood.glow : mood.moon;
        if (auto* particles = Owner().Get<engine::Particles>()) particles->start.color = color.WithAlpha(alpha);
        if (auto* sprite = Owner().Get<engine::SpriteRenderer>()) sprite->color = color.WithAlpha(sprite->color.a);
        if (auto* text = Owner().Get<engine::TextRenderer>()) text->style.glow.color = color.WithAlpha(alpha);
    }
};
DESCRIBED_ENUM(MoodLight::Which, Rim, Glow, Moon)

// Keeps its object at the height of the perfect line, wherever its parent was put.
class OnPerfectLine : public engine::Component {
public:
    float offset = 0;
    DESCRIBED(OnPerfectLine, offset)

private:
    void OnLateFrame() override {
        if (const GamePlayCore* core = GamePlayCore::GetInstance(false))
            TovHelpers::SetY(Owner(), core->perfectLine->Position().y + offset);
    }
};

// Writes a text in the player's language into the world text beside it.
class WorldWords : public engine::Component {
public:
    std::string key;
    DESCRIBED(WorldWords, key)

private:
    void OnEnabled() override { Owner().Get<engine::TextRenderer>()->text = LocalizationData::Get(key); }
};

}  // namespace game
