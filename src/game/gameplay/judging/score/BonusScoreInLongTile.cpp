#include "game/gameplay/judging/score/BonusScoreInLongTile.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/config/features/FeatureConfig.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/kit/Singleton.h"

namespace game {

int BonusScoreInLongTile::AddAndShowScore(const TileBase& tile) {
    constexpr int kMost = 99;
    const float length = tile.ContentSize().y;
    if (Singleton::FeatureConfig().NewUIXLongNote.IsEnabled() || length <= tile.tileSizeY) return 0;
    const int points = std::min(kMost, static_cast<int>(std::ceil(length / tile.tileSizeY)));
    Owner().SetLocalPosition({tile.GetPosXofTail(), length + distantWithTop, 0});
    ResetMe(false);
    const auto digit = [this](int number) { return spritesScore.at(static_cast<std::size_t>(number)); };
    if (rer1) rer1->sprite = digit(points < 10 ? points : points / 10);
    if (rer2) {
        rer2->SetEnabled(points >= 10);
        rer2->sprite = digit(points % 10);
    }
    return points;
}

void BonusScoreInLongTile::ResetMe(bool isHide) {
    for (const auto& part : {rer1, rer2, rerAdd}) {
        if (part) part->SetEnabled(!isHide);
    }
}

}  // namespace game
