/*
 * Shows the last song and turns the scroll height of its cover into one strength between 0 and
 * 0.5, from which each frame derives scale, turning, transparency and the place of the tray.
 * Frames do nothing until TakePlaces has measured the resting height.
 */
#include "game/legacy/menus/LastPlayItem.h"

#include "engine/scene/Entity.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectBox.h"
#include "game/songlists/SongCover.h"
#include "game/songs/SongTitle.h"

namespace game {
namespace {
constexpr float kStrongest = 0.5f, kDegrees = -50;
}

void LastPlayItem::SetModel(const SongPtr& song) {
    // The new song is stored even when the method returns early. With null, the title and cover
    // keep their former content.
    if (std::exchange(model, song) == song || !song) return;
    lbSongTitle->text = TitleOf(*song);
    coverTf->Show(song);
}

// Waits until the screen has its songs and is laid out: only then the places are the final ones.
engine::Routine LastPlayItem::TakePlaces() {
    for (int frame = 0; frame < 4; ++frame) co_await engine::NextFrame();
    startCover = coverTf->Owner().Position().y;
    // The lower bound keeps the division in OnFrame valid and the value apart from 0, which means
    // not measured yet.
    distance = std::max(std::abs(datumPoint->Position().y - startCover), 1e-3f);
}
void LastPlayItem::OnFrame() {
    if (distance == 0) return;
    const float rise = coverTf->Owner().Position().y - startCover;
    // With a distance of 200 and a rise of 100 or more this is 0.5: cover at 1.5, title at 0.5,
    // button invisible, tray opaque.
    const float scale = std::clamp(rise / distance, 0.0f, kStrongest);
    engine::Entity& cover = coverTf->Owner();
    cover.SetLocalScale({1 + scale, 1 + scale, 1});
    cover.SetLocalAngles(cover.LocalAngles() + engine::Vec3(0, 0, kDegrees * scale * engine::TheClock().smoothDelta));
    lbSongTitle->Owner().SetLocalScale({1 - scale, 1 - scale, 1});
    btnPlay->color.a = 1 - 2 * scale;
    trayDecorSpriteBtnPlay->color.a = 2 * scale;
    const float sinks = rise < 0 ? 0 : posTrayEnd.y + 2 * scale * posTrayStart.y;
    engine::RectBox::Need(trayDecorSpriteBtnPlay->Owner()).SetAnchoredPosition(posTrayStart - engine::Vec2(0, sinks));
}

}  // namespace game
