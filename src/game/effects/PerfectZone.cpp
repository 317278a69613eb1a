/*
 * Sizes a band to all lanes and one tile height, and recolours its images when the mood changes.
 * Setup must run first: until it has stored the rim colours, a MoodChange message finds an empty
 * list and changes nothing.
 */
#include "game/effects/PerfectZone.h"

#include "engine/ui/Image.h"
#include "engine/ui/RectBox.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/bus/MessageBus.h"
#include "game/themes/Moods.h"

namespace game {

void PerfectZone::OnEnabled() {
    MessageBus::Instance().Subscribe(MessageBusType::MoodChange, {this, &PerfectZone::OnMoodChange});
}

void PerfectZone::OnDisabled() {
    MessageBus::Instance().Unsubscribe(MessageBusType::MoodChange, {this, &PerfectZone::OnMoodChange});
}

void PerfectZone::Setup(const std::vector<Mood>& moods) {
    const GamePlayCore& core = GamePlayCore::Instance();
    const engine::Vec2 size(core.tileSizeX * GamePlayCore::MAX_LANE, core.tileSizeY);
    // The size delta is local, so the world scale is divided out: 4 units at scale 0.5 need 8.
    _rectTransform->SetSizeDelta(size / engine::Vec2(_rectTransform->Owner().WorldScale()));
    _moodChangeColors.clear();
    for (const Mood& mood : moods) _moodChangeColors.push_back(mood.rim);
    Tint(0);
}

void PerfectZone::OnMoodChange(const Message& message) { Tint(message.data.Or(0)); }

void PerfectZone::Tint(int mood) const {
    // A negative mood turns into a huge index and is turned away below.
    const auto index = static_cast<std::size_t>(mood);
    if (index >= _moodChangeColors.size()) return;
    for (const auto& image : _moodChangeVisuals) image->color = _moodChangeColors[index].WithAlpha(image->color.a);
}

}  // namespace game
