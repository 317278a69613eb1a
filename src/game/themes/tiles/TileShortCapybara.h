#pragma once
#include "game/tiles/short/TileShort.h"

namespace game {

// Bears an icon that dims when it is hit.
class TileShortCapybara : public TileShort {
public:
    engine::Ref<engine::SpriteRenderer> _capyBaraIconDecor;
    void Setup(const NotePtr& note, const Place& place) override;
    void DoHitEffect(Vec3 worldPosition) override;
    DESCRIBED(TileShortCapybara, _capyBaraIconDecor)
};

}  // namespace game
