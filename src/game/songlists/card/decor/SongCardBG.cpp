/*
 * Swaps the sprite of a card's background by type; a type without an entry changes nothing.
 */
#include "game/songlists/card/decor/SongCardBG.h"

#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"

namespace game {

using namespace engine;

void SongCardBG::SetBGType(SongCardBGType type) {
    if (const Ref<Sprite>* sprite = _bgSprites.Find(type); sprite && _bgImage) _bgImage->sprite = *sprite;
}

}  // namespace game
