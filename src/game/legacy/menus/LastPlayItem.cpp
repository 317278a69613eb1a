#include "game/legacy/menus/LastPlayItem.h"

#include "engine/scene/Entity.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"

namespace game {
namespace {
constexpr float kStrongest = 0.5f, kDegrees = -50;
}

void LastPlayItem::SetModel(const SongPtr& song) {
    if (std::exchange(model, song) != song && song) lbSongTitle->text = song->songName;
}

// Once the screen has its songs and is laid out.
engine::Routine LastPlayItem::TakePlaces() {
    for (int frame = 0; frame < 4; ++frame) co_await engine::NextFrame();
    startCover = engine::Vec2(coverTf->Position());
    distance = std::max(glm::distance(engine::Vec2(datumPoint->Position()), startCover), 1e-3f);
}
void LastPlayItem::OnFrame() {
    if (distance == 0) return;
    const engine::Vec2 place(coverTf->Position());
    const float scale =
        place.y < startCover.y ? 0 : std::clamp(glm::distance(place, startCover) / distance, 0.0f, kStrongest);
    coverTf->SetLocalScale({1 + scale, 1 + scale, 1});
    lbSongTitle->Owner().SetLocalScale({1 - scale, 1 - scale, 1});
    coverTf->SetLocalAngles(coverTf->LocalAngles() +
                            engine::Vec3(0, 0, kDegrees * scale * engine::TheClock().smoothDelta));
    btnPlay->color.a = 1 - 2 * scale;
    trayDecorSpriteBtnPlay->color.a = 2 * scale;
}

}  // namespace game
