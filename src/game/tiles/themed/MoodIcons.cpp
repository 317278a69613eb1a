#include "game/tiles/themed/MoodIcons.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"

namespace game {

void MoodIcons::OnCreated() {
    MessageBus::Instance().Subscribe(MessageBusType::MoodChange, {this, &MoodIcons::OnMoodChange});
}

void MoodIcons::OnEnabled() {
    ShowIcon(true);
    ChangeBgMainSprite(GlobalService::Instance().bgIdxMoodChange);
}

void MoodIcons::ShowIcon(bool on) const {
    if (iconSprite) iconSprite->SetEnabled(on);
}

void MoodIcons::OnMoodChange(const Message& message) {
    const int* mood = message.data.Find<int>();
    if (mood && Active()) Start(DelayChangeBG(*mood));  // one in its pool looks when it comes out
}

engine::Routine MoodIcons::DelayChangeBG(int mood) {
    co_await engine::Seconds(timeChangeIcon);
    ChangeBgMainSprite(mood);
}

void MoodIcons::ChangeBgMainSprite(int mood) {
    if (mapIndexForIcon.empty()) return;
    const int last = static_cast<int>(mapIndexForIcon.size()) - 1;
    const auto index = static_cast<std::size_t>(mapIndexForIcon[static_cast<std::size_t>(std::clamp(mood, 0, last))]);
    if (index >= moodChangeIcons.size()) return;
    const auto show = [index](const auto& renderer, const auto& pictures) {
        if (renderer && index < pictures.size()) renderer->sprite = pictures[index];
    };
    show(iconSprite, moodChangeIcons);
    show(touchSprite, moodChangeTouchs);
    show(lineSprite, moodChangeLine);
}

}  // namespace game
