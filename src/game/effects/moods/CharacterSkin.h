#pragma once
#include "engine/scene/Asset.h"

namespace engine {
class Sprite;
}  // namespace engine

namespace game {

struct CharacterSkin {
    std::string characterName;
    engine::Ref<engine::Sprite> headNormal, bodyNormal, headTapped, bodyTapped;
    DESCRIBED(CharacterSkin, characterName, headNormal, bodyNormal, headTapped, bodyTapped)
};

class CharacterSkinSet : public engine::Asset {
public:
    std::vector<CharacterSkin> skins;
    const CharacterSkin* GetSkinByIndex(int index) const;  // the first for an index outside; null when there is none
    DESCRIBED(CharacterSkinSet, skins)
};

}  // namespace game
