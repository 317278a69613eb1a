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

void LastPlayItem::OnFirstFrame() {
    startCover = engine::Vec2(coverTf->Position());
    distance = std::max(glm::distance(engine::Vec2(datumPoint->Position()), startCover), 1e-3f);
}
void LastPlayItem::OnFrame() {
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
