/*
 * Looks up a skin and returns a pointer into the vector, valid until that vector changes.
 */
#include "game/effects/moods/CharacterSkin.h"

#include "game/effects/Showing.h"

namespace game {

const CharacterSkin* CharacterSkinSet::GetSkinByIndex(int index) const {
    return skins.empty() ? nullptr : &skins[IsIndexOf(index, skins) ? static_cast<std::size_t>(index) : 0];
}

}  // namespace game
