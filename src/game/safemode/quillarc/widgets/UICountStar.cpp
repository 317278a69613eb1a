#include "game/safemode/quillarc/widgets/UICountStar.h"

#include "engine/ui/Label.h"
#include "game/safemode/quillarc/flow/GlobalService.h"

namespace game::quillarc {

void UICountStar::OnEnabled() {
    Start([this]() -> engine::Routine {
        co_await engine::UnscaledSeconds(1);
        CountStar();
    });
}
void UICountStar::CountStar() {
    constexpr std::size_t kOfSong = 3;
    if (!text) return;
    text->text = std::to_string(GetTotalStars()) + "/" + std::to_string(GlobalService::listSong().size() * kOfSong);
}
int UICountStar::GetTotalStars() {
    int stars = 0;
    for (const SongResult& result : GlobalService::userData().results) stars += result.stars;
    return stars;
}

}  // namespace game::quillarc
