/*
 * Picks an ornament by the sum of stars and crowns, and hides the whole object when there are
 * none.
 */
#include "game/songlists/card/decor/DecorSongCard.h"

#include "engine/ui/Image.h"

namespace game {

using namespace engine;

void DecorSongCard::SetDecor(int star, int crown) {
    Image* image = Owner().Get<Image>();
    if (!image || _decorSprites.empty()) return;
    Owner().SetActive(star > 0 || crown > 0);
    const int index = std::min(star + crown, static_cast<int>(_decorSprites.size()) - 1) - 1;
    // A sum of 0 gives -1, which is raised to the first sprite.
    image->sprite = _decorSprites[static_cast<std::size_t>(std::max(index, 0))];
}

}  // namespace game
